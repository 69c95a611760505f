#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

namespace BubblePop
{
// One straight piece of the aim line: it starts at its object, and ends at what it meets. After a wall the next follows.
class ShooterRay : public Component
{
public:
    Ref<Object> ElbowRoot; // rounds the corner where it starts
    Ref<ShooterRay> NextRay;
    Ref<Object> EndPointObj; // the landing marker, at the last one
    Vector2 TipPosition;

    Vector2 GetStart() const { return GetObject().GetPosition(); }
    void HideElbow(bool hide)
    {
        if (ElbowRoot)
            ElbowRoot->SetActive(!hide);
    }

private:
    FIELDS(ElbowRoot)
};
}
