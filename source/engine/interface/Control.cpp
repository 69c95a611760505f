/*
 * Tells whether a control may be used, and since when it has stood ready at one place and one
 * cost. LateUpdate compares each frame with the last remembered state and restarts the time on a
 * change.
 */
#include "Control.h"

#include "Canvas.h"
#include "CanvasGroup.h"
#include "InputField.h"
#include "Picking.h"
#include "ScrollView.h"
#include "Tap.h"
#include "engine/world/Clock.h"

bool Control::MayBeUsed() const
{
    return IsInteractable && IsWorking() && !IsDestroyed() && !GetObject().IsDestroyed() &&
           CanvasGroup::IsInteractableAt(GetObject()) && Canvas::IsShownAt(GetObject());
}

void Control::OnEnabled()
{
    _readySince = Clock::GetRealTime();
}

// One that costs nothing need not know. What the player changes himself he has seen before.
void Control::LateUpdate()
{
    if (Costs == Cost::Nothing && _readyFor == Cost::Nothing)
        return;
    const Vector2 place = Picking::CenterOf(GetObject());
    const bool isHisDoing = Tap::WasJustAnswered() || InputField::GetFocused() || ScrollView::FindMoving(GetObject());
    const bool isSame = Costs == _readyFor && MayBeUsed() && Tap::IsOnePlace(place, _readyAt);
    if (isSame && !isHisDoing)
        return;
    // A new cost restarts the time even when the player caused it; otherwise his own doing only
    // moves the remembered place along.
    if (Costs != _readyFor || !isHisDoing)
        _readySince = Clock::GetRealTime();
    _readyAt = place;
    _readyFor = Costs;
}
