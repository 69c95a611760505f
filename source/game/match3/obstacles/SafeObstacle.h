#pragma once

#include "Obstacle.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
// A safe of four cells that takes five powerups or consumables to open.
class SafeObstacle : public Obstacle
{
public:
    static constexpr const char* SHAKE_TRIGGER = "SHAKE";

    void SetObstacleType(ObstacleType obstacle) override;
    bool MindsOnlyPowerups() const override { return true; }
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

private:
    std::vector<Ref<SpriteRenderer>> _pieceRenderers; // by hits left; the last one is the whole safe
    Ref<Animator> _animator;
    std::vector<Asset<Template>> _onHitEffectPrefabs; // one for each hit; the last one stays in use
    Asset<Template> _onMatchedEffectPrefab;
    std::size_t _hitEffectIndex = 0;

    void ShowHitEffect();

    FIELDS_OF(Obstacle, _pieceRenderers, _animator, _onHitEffectPrefabs, _onMatchedEffectPrefab)
};
}
