#include "Control.h"

#include "Canvas.h"
#include "CanvasGroup.h"
#include "engine/world/Clock.h"

bool Control::MayBeUsed() const
{
    return IsInteractable && IsWorking() && !IsDestroyed() && !GetObject().IsDestroyed() &&
           CanvasGroup::IsInteractableAt(GetObject()) && Canvas::IsShownAt(GetObject());
}

double Control::InSightSince() const
{
    return std::max(_enabledAt, Canvas::ShownSince(GetObject()));
}

void Control::OnEnabled()
{
    _enabledAt = Clock::GetRealTime();
}
