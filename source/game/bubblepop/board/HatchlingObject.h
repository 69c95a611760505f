#pragma once

#include "DroppableObject.h"
#include "engine/world/Template.h"

namespace BubblePop
{
class BubbleObject;

// A creature in a ring of unseen bubbles. It is free as soon as the bubble in the middle falls.
class HatchlingObject : public DroppableObject
{
public:
    void AddBubble(const Ref<BubbleObject>& bubble);
    bool IsStable() const override { return _stablized; }
    void OnCeilingStabilized() override { _stablized = true; }
    void OnMatch();
    void SpawnParticles();
    void OnDone() override;

    void OnCreated() override;
    void Update() override;

private:
    Asset<Template> _matchParticlesPrefab;
    Ref<BubbleObject> _masterBubble;
    std::vector<Ref<BubbleObject>> _bubbles;
    bool _matched = false;
    bool _stablized = false;

    FIELDS_OF(DroppableObject, _matchParticlesPrefab)
    WATCH(_matched, _stablized)
    OPERATIONS(SpawnParticles)
};
}
