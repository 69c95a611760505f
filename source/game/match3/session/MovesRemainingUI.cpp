#include "MovesRemainingUI.h"

#include "GameModeBase.h"

REGISTER_COMPONENT(Match3::MovesRemainingUI)

namespace Match3
{
void MovesRemainingUI::OnCreated()
{
    Instance = this;
    _text->GetObject().SetActive(false);
}

void MovesRemainingUI::Update()
{
    GameModeBase* mode = GameModeBase::Instance;
    if (!mode || !mode->IsLoaded || mode->GetMovesRemaining() == _shown)
        return;
    _shown = mode->GetMovesRemaining();
    _text->GetObject().SetActive(true);
    _text->SetContent(std::to_string(_shown));
}

Vector2 MovesRemainingUI::GetPosition() const
{
    return _text->GetObject().GetPosition();
}
}
