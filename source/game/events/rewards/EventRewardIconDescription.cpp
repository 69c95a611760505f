/*
 * Fills, places and toggles the bubble that lists a chest's rewards. SetUp comes first: it sets
 * the drawing order, the default corner and the icons, whose number PlacePanel needs when Show is
 * called. Show then picks the pointer, moves the bubble and lets the icons appear.
 */
#include "EventRewardIconDescription.h"

#include "BaseEventRewardIcon.h"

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
    if (!parentCanvas && parent)
        parentCanvas = parent->GetInParents<Canvas>();
    if (Canvas* own = Get<Canvas>(); own && parentCanvas)
    {
        own->SortingLayer = parentCanvas->SortingLayer;
        // One above the canvas around it: with 5 there, the bubble gets 6.
        own->Order = parentCanvas->Order + 1;
    }
    // Without this a second call would add to the old icons.
    Clear();
    _defaultAnchor = defaultAnchor;
    for (const EventRewardParameter& reward : rewards)
        AddIcon(reward);
}

Object& EventRewardIconDescription::GetLinesParent() const
{
    return _displayPanelTranform->GetObject();
}

void EventRewardIconDescription::Show(CornerAnchor cornerAnchor)
{
    const CornerAnchor corner = cornerAnchor == CornerAnchor::NONE ? _defaultAnchor : cornerAnchor;
    // May differ from corner: a single reward at TOP_LEFT gets the TOP_CENTER pointer, while the
    // position below is still looked up for TOP_LEFT.
    const CornerAnchor pointer = PlacePanel(corner);
    for (const CornerAnchorObjectPair& visual : _anchorVisuals)
        Common::Show(visual.Pointer, visual.Corner == pointer);
    const auto place = std::ranges::find(_anchorPositions, corner, &CornerAnchorAnchoredPositionPair::Corner);
    if (place != _anchorPositions.end())
        GetObject().GetRectangle()->SetAnchoredPosition(place->AnchoredPosition);
    _isShowing = true;
    GetObject().SetActive(true);
    for (BaseEventRewardIcon* icon : GetObject().GetAllInChildren<BaseEventRewardIcon>())
        icon->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE); // they have started anew
}

// The panel hangs by the corner that its pointer is at; with a single reward the pointer is in the middle.
EventRewardIconDescription::CornerAnchor EventRewardIconDescription::PlacePanel(CornerAnchor corner)
{
    const bool isTop = corner == CornerAnchor::TOP_LEFT || corner == CornerAnchor::TOP_RIGHT;
    const bool isLeft = corner == CornerAnchor::BOT_LEFT || corner == CornerAnchor::TOP_LEFT;
    // NONE and the two centres leave the panel where it is.
    if (!isTop && !isLeft && corner != CornerAnchor::BOT_RIGHT)
        return corner;
    // 1 is the upper edge, 0 the lower. With an offset of 40, a single reward at BOT_RIGHT gives
    // the pivot (1, 0), x = -40 and the BOT_CENTER pointer; with two rewards x is 0 and the
    // pointer stays at BOT_RIGHT.
    const float edge = isTop ? 1 : 0;
    const bool isSingle = CountItems() == 1;
    _displayPanelTranform->SetAnchors({0, edge}, {1, edge});
    _displayPanelTranform->SetPivot({isLeft ? 0.0f : 1.0f, edge});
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
    // A listener takes the place of the toggling, so it has to call Show or Hide itself.
    if (_onToggleAction)
        _onToggleAction();
    else if (_isShowing)
        Hide();
    else
        Show(CornerAnchor::NONE);
}
}
