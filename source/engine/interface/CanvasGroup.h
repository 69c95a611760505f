#pragma once

#include "engine/world/Component.h"

// Fades and blocks all that is below it.
class CanvasGroup : public Component
{
public:
    // What the groups around an object leave of its alpha, and whether they let its controls work.
    static float AlphaOf(const Object& object);
    static bool IsInteractableAt(const Object& object);

    float Alpha = 1;
    bool IsInteractable = true;
    bool StopsClicks = true;

    void BeginDrawing(Drawing& drawing) const override;

private:
    FIELDS(Alpha, IsInteractable, StopsClicks)
};
