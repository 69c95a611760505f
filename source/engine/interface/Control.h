#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// Anything that a press can begin on; while it does, the board is not meant.
class Control : public Component
{
public:
    bool IsInteractable = true;
    bool Costs = false; // money, coins, a life, or what can't be had back: a hasty tap doesn't count; see Pointer

    // Interactable, and so is everything around it.
    bool MayBeUsed() const;

    virtual void Press() {}
    virtual void Drag(Vector2 /*screenMovement*/) {}
    virtual void Release(bool /*inside*/) {}

    // Who gets a finger that moves: the pressed control, or one around it that cares more.
    enum class Claim
    {
        None,
        IfNoOther,
        Wanted
    };
    virtual Claim ClaimDrag(Vector2 /*way*/) const { return Claim::None; }

protected:
    FIELDS(IsInteractable, Costs)
};
