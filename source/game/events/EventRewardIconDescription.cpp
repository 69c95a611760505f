/*
 * Fills a panel with reward icons in lines, parted by plus signs, and hangs it at a corner with a
 * matching pointer. SetUp has to come before Show: it builds the lines and the item count, by
 * which PlacePanel tells a single reward from several. Show and Hide switch the object on and off
 * and keep _isShowing in step.
 */
#include "EventRewardIconDescription.h"

#include "EventRewardIconDictionaryScriptableObject.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventRewardIconDescription)

namespace Common
{
void EventRewardIconDescription::SetUp(const std::vector<EventRewardParameter>& rewards, const Canvas* parentCanvas,
                                       CornerAnchor defaultAnchor)
{
    const Object* parent = GetObject().GetParent();
    // The search starts at the parent, because this object may carry a Canvas of its own.
    if (!parentCanvas && parent)
        parentCanvas = parent->GetInParents<Canvas>();
    if (Canvas* own = Get<Canvas>(); own && parentCanvas)
    {
        own->SortingLayer = parentCanvas->SortingLayer;
        // One above the parent's order, so 5 gives 6, to lie over it in the same layer.
        own->Order = parentCanvas->Order + 1;
    }
    for (Object* line : _allRewardsLines)
        line->Destroy();
    // The destroyed lines must leave the list before icons are added, or FindLine would offer them
    // again.
    _allRewardsLines.clear();
    _totalItemCount = 0;
    _defaultAnchor = defaultAnchor;
    for (const EventRewardParameter& reward : rewards)
        AddIcon(reward);
}

void EventRewardIconDescription::AddIcon(const EventRewardParameter& reward)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    // A reward without an icon is skipped before a line is sought, so it leaves no plus sign and
    // no empty line.
    if (!icons.GetRewardIconParameter(reward))
        return;
    Object& line = FindLine();
    if (!line.GetChildren().empty())
        Object::Create(*_plusSymbolPrefab, &line);
    Object& holder = Object::Create("GridRewardHolder", &line);
    holder.Add<Rectangle>().SetSizeDelta(_gridItemSize);
    if (BaseEventRewardIcon* icon = icons.CreateIcon(reward, true, &holder))
    {
        icon->SetIconScale(_gridItemSize.X, _gridItemSize.Y);
        icon->SetUpShowDescriptionButton({});
        icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE);
    }
    ++_totalItemCount;
}

Object& EventRewardIconDescription::FindLine()
{
    // With 3 rewards a line holds 2 * 3 - 1 = 5 children: three holders and two plus signs. The
    // setting must be at least 1, since 0 gives -1, which becomes a huge unsigned number that no
    // line reaches.
    const auto most = static_cast<std::size_t>(2 * _maxRewardsPerLine - 1); // with the plus signs
    const auto line =
        std::ranges::find_if(_allRewardsLines, [most](const auto& one) { return one->GetChildren().size() < most; });
    if (line != _allRewardsLines.end())
        return **line;
    Object& added = Object::Create(*_rewardsLinePrefab, &_displayPanelTranform->GetObject());
    added.Name += std::to_string(_allRewardsLines.size());
    _allRewardsLines.emplace_back(&added);
    return added;
}

void EventRewardIconDescription::Show(CornerAnchor cornerAnchor)
{
    const CornerAnchor corner = cornerAnchor == CornerAnchor::NONE ? _defaultAnchor : cornerAnchor;
    const CornerAnchor pointer = PlacePanel(corner);
    // The qualified name is needed, as the member Show hides the free function here.
    for (const CornerAnchorObjectPair& visual : _anchorVisuals)
        Common::Show(visual.Pointer, visual.Corner == pointer);
    const auto place = std::ranges::find(_anchorPositions, corner, &CornerAnchorAnchoredPositionPair::Corner);
    if (place != _anchorPositions.end())
        GetObject().GetRectangle()->SetAnchoredPosition(place->AnchoredPosition);
    _isShowing = true;
    GetObject().SetActive(true);
}

// The panel hangs by the corner that its pointer is at; with a single reward the pointer is in the middle.
EventRewardIconDescription::CornerAnchor EventRewardIconDescription::PlacePanel(CornerAnchor corner)
{
    const bool isTop = corner == CornerAnchor::TOP_LEFT || corner == CornerAnchor::TOP_RIGHT;
    const bool isLeft = corner == CornerAnchor::BOT_LEFT || corner == CornerAnchor::TOP_LEFT;
    if (!isTop && !isLeft && corner != CornerAnchor::BOT_RIGHT)
        return corner;
    const float edge = isTop ? 1 : 0;
    const bool isSingle = _totalItemCount == 1;
    _displayPanelTranform->SetAnchors({0, edge}, {1, edge});
    _displayPanelTranform->SetPivot({isLeft ? 0.0f : 1.0f, edge});
    // With an offset of 40, a single reward's panel moves by 40 at a left corner and by -40 at a
    // right one.
    _displayPanelTranform->SetAnchoredPosition(
        {isSingle ? (isLeft ? _xAbsPosIfOnlyOneItem : -_xAbsPosIfOnlyOneItem) : 0, 0});
    if (!isSingle)
        return corner;
    return isTop ? CornerAnchor::TOP_CENTER : CornerAnchor::BOT_CENTER;
}

void EventRewardIconDescription::Hide()
{
    _isShowing = false;
    GetObject().SetActive(false);
}

void EventRewardIconDescription::OnToggle()
{
    // An action set from outside replaces showing and hiding, and _isShowing isn't touched here.
    if (_onToggleAction)
        _onToggleAction();
    else if (_isShowing)
        Hide();
    else
        Show(CornerAnchor::NONE);
}
}
