#pragma once

#include "engine/world/Template.h"
#include "game/match3/obstacles/Obstacle.h"

class Animator;

namespace BlockBlast
{
// Floats over a tile and stops nothing. It pops with the piece below it; on an empty tile it only bounces.
class BubbleObstacle : public Match3::Obstacle
{
public:
    static constexpr const char* BOUNCE_ANIMATION_TRIGGER = "Bounce";

    void OnTileMatched(Referable* source, int numHits) override;
    void OnAdjacentTileMatched(const Match3::SharedMatch& /*match*/, int /*numHits*/) override {}
    bool BlocksFalling() const override { return false; }
    bool CanBeHit() const override;
    void OnHit(int /*numHits*/) override {}
    void OnMatch() override;

    void OnCreated() override;

private:
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;

    FIELDS_OF(Obstacle, _onMatchedEffectPrefab)
};
}
