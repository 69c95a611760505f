#pragma once

#include "RewardLines.h"

class Canvas;
class Rectangle;

namespace Common
{
// What is inside a chest: its rewards with plus signs between them, in a bubble that points at it.
class EventRewardIconDescription : public RewardLines
{
public:
    // Of the bubble, where its pointer is.
    enum class CornerAnchor
    {
        NONE,
        BOT_CENTER,
        BOT_LEFT,
        BOT_RIGHT,
        TOP_CENTER,
        TOP_LEFT,
        TOP_RIGHT
    };
    struct CornerAnchorObjectPair
    {
        CornerAnchor Corner = CornerAnchor::NONE;
        Ref<Object> Pointer;
        FIELDS(Corner, Pointer)
    };
    struct CornerAnchorAnchoredPositionPair
    {
        CornerAnchor Corner = CornerAnchor::NONE;
        Vector2 AnchoredPosition;
        FIELDS(Corner, AnchoredPosition)
    };

    bool StepComplete = false;

    // In front of the canvas, or of the nearest one around it. Rewards without an icon are left out.
    void SetUp(const std::vector<EventRewardParameter>& rewards, const Canvas* parentCanvas,
               CornerAnchor defaultAnchor);
    void Show(CornerAnchor cornerAnchor); // NONE is the default
    void Hide();
    void OnToggle(); // by a tap on the chest
    void SetOnToggleListener(Action<> onToggleAction) { _onToggleAction = std::move(onToggleAction); }
    bool IsShowing() const { return _isShowing; }

private:
    Ref<Rectangle> _displayPanelTranform;
    float _xAbsPosIfOnlyOneItem = 0;
    std::vector<CornerAnchorObjectPair> _anchorVisuals;
    std::vector<CornerAnchorAnchoredPositionPair> _anchorPositions;

    CornerAnchor _defaultAnchor = CornerAnchor::NONE;
    Action<> _onToggleAction;
    bool _isShowing = false;

    Object& GetLinesParent() const override;
    CornerAnchor PlacePanel(CornerAnchor corner);

    FIELDS_OF(RewardLines, _displayPanelTranform, _xAbsPosIfOnlyOneItem, _anchorVisuals, _anchorPositions)
    WATCH(_isShowing)
    OPERATIONS(OnToggle)
};
NAMES(EventRewardIconDescription::CornerAnchor, NONE, BOT_CENTER, BOT_LEFT, BOT_RIGHT, TOP_CENTER, TOP_LEFT, TOP_RIGHT)
}
