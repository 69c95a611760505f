#include "Control.h"

#include "Canvas.h"
#include "CanvasGroup.h"

bool Control::MayBeUsed() const
{
    return IsInteractable && IsWorking() && !IsDestroyed() && !GetObject().IsDestroyed() &&
           CanvasGroup::IsInteractableAt(GetObject()) && Canvas::IsShownAt(GetObject());
}
