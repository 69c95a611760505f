/*
 * Works out what the groups on an object and above it do to it: their alphas multiply, and a
 * single one that isn't interactable blocks it. Disabled groups are passed over.
 */
#include "CanvasGroup.h"

#include "engine/drawing/Drawing.h"

REGISTER_COMPONENT(CanvasGroup)

float CanvasGroup::AlphaOf(const Object& object)
{
    float alpha = 1;
    // Begins at the object itself; two groups of 0.5 leave 0.25.
    for (const Object* place = &object; place; place = place->GetParent())
        if (const CanvasGroup* group = place->Get<CanvasGroup>(); group && group->IsEnabled())
            alpha *= group->Alpha;
    return alpha;
}

bool CanvasGroup::IsInteractableAt(const Object& object)
{
    for (const Object* place = &object; place; place = place->GetParent())
        if (const CanvasGroup* group = place->Get<CanvasGroup>(); group && group->IsEnabled() && !group->IsInteractable)
            return false;
    return true;
}

void CanvasGroup::BeginDrawing(Drawing& drawing) const
{
    if (IsEnabled())
        drawing.Fade(Alpha);
}
