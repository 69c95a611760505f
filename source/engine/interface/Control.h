#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// What is gone after a tap that wasn't meant.
enum class Cost
{
    Nothing,
    Little, // a life, or the only look at something
    Much    // money, coins, items, progress, an account
};
NAMES(Cost, Nothing, Little, Much)

// Anything that a press can begin on; while it does, the board is not meant.
class Control : public Component
{
public:
    bool IsInteractable = true;
    Cost Costs = Cost::Nothing; // keeps hasty taps from it: see Tap

    // Interactable, and so is everything around it.
    bool MayBeUsed() const;
    double ReadySince() const { return _readySince; } // as it is, in real time; what lay over it is not considered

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

    void OnEnabled() override;
    void LateUpdate() override;

private:
    double _readySince = 0; // usable, in this place, at this cost
    Vector2 _readyAt;
    Cost _readyFor = Cost::Nothing;

protected:
    FIELDS(IsInteractable, Costs)
};
