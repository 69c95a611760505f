#pragma once

#include "BubblePlayfieldObjectBase.h"
#include "engine/world/Template.h"
#include "game/common/ui/motion/Curve.h"

class Collider;

namespace BubblePop
{
// Appears where a bubble popped right below the ceiling, and stays until another bubble takes its place.
class FireflyObject : public BubblePlayfieldObjectBase
{
public:
    Common::CurveName ScaleCurve = "Back"; // an easing
    Asset<Template> FlashParticlePref;
    float PARTICLE_DELAY = 0.5f; // seconds until it is there, and counts
    Ref<Object> VisualRoot;
    float CurrentTime = 0;
    bool Stablized = false;

    bool IsStable() const override { return Stablized; }

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnDestroyed() override;

private:
    Routine Appear();
    void OnContact(Collider* other);

    FIELDS_OF(BubblePlayfieldObjectBase, ScaleCurve, FlashParticlePref, PARTICLE_DELAY, VisualRoot)
    WATCH(Stablized)
};
}
