/*
 * Builds a centred row of icons, one for each card, and keeps their looks up to date. ShowSelected
 * sets the picture when the card changes, while the mark for a called number is worked out anew in
 * each Update.
 */
#include "MultiboardSelection.h"

#include "BoardManager.h"

REGISTER_COMPONENT(Bingo::MultiboardOption)
REGISTER_COMPONENT(Bingo::MultiboardSelection)

namespace Bingo
{
void MultiboardOption::ShowSelected(bool selected)
{
    _spriteRenderer->Sprite = selected ? _selectedSprite : _notSelectedSprite;
}

void MultiboardOption::Update()
{
    // Needs the card to be in Boards already, at the icon's own index.
    _calledMark->SetActive(BoardManager::Instance->Boards[BoardIndex]->FindCalledTile());
}

void MultiboardSelection::Initialize(int count)
{
    for (int index = 0; index < count; ++index)
    {
        Object& icon = Object::Create(*_prefab, &GetObject());
        icon.Layer = GetObject().Layer;
        // Three icons at an offset of 0.45 stand at -0.45, 0 and 0.45.
        icon.SetLocalPosition(
            {_positionOffset * (static_cast<float>(index) + 0.5f - static_cast<float>(count) * 0.5f), 0});
        icon.SetLocalScale(_iconScale);
        _options.emplace_back(icon.Get<MultiboardOption>())->BoardIndex = index;
    }
    ShowSelected(0);
}

void MultiboardSelection::ShowSelected(int index)
{
    for (int position = 0; position < std::ssize(_options); ++position)
        _options[position]->ShowSelected(position == index);
}
}
