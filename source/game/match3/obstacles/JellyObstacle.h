#pragma once

#include "JellySpawnOrigin.h"
#include "Obstacle.h"

#include "engine/world/Template.h"

class Animator;
class SpriteRenderer;

namespace Common
{
class SpriteAutotiler;
}

namespace Match3
{
// Jelly under a piece. Nothing hits it and it never goes; see JellyManager for how it spreads.
class JellyObstacle : public Obstacle
{
public:
    using SpawnOrigin = JellySpawnOrigin;

    // Its animator's triggers; the number tells when the next one may grow.
    enum class AnimationState
    {
        NONE,
        IDLE,
        DONE,
        CENTER,
        RIGHT_TO_LEFT,
        LEFT_TO_RIGHT,
        BOTTOM_TO_TOP,
        TOP_TO_BOTTOM
    };

    bool IsAnimating = false;
    bool DoneAnimating = false;

    using Obstacle::SpawnIn;
    void SpawnIn(SpawnOrigin spawnOrigin);
    void StartAnimate();
    void BuildBorder(); // joins it to the jelly around it

    void SetObstacleType(ObstacleType obstacle) override;
    void OnTileMatched(Referable*, int) override {}
    void OnAdjacentTileMatched(const SharedMatch&, int) override {}
    bool BlocksFalling() const override { return false; }
    ObstacleLayer GetObstacleLayer() const override { return ObstacleLayer::BOTTOM; }
    bool IsWorthAHelicopter() const override { return false; }
    void OnHit(int) override {}
    void OnMatch() override {}

    void ChangeSortOrder(int order) override;
    void ResetSortOrder() override { ChangeSortOrder(_startLayerOrder); }

private:
    // The visuals hang on the one for the side they grow from.
    struct JellyAnimationAnchor
    {
        SpawnOrigin PivotOrigin = SpawnOrigin::NONE;
        Ref<Object> PivotParent;
        FIELDS(PivotOrigin, PivotParent)
    };

    Ref<Common::SpriteAutotiler> _spriteAutotiler;
    std::vector<Ref<SpriteRenderer>> _borderRends;
    Ref<Animator> _animator;
    Ref<Object> _mainVisualsTransform; // hidden until its turn comes
    std::vector<JellyAnimationAnchor> _animationAnchors;
    Asset<Template> _onSpawnedEffectPrefab;
    int _startLayerOrder = 0;
    SpawnOrigin _spawnOrigin = SpawnOrigin::NONE;

    void OnAnimateDone();

    FIELDS_OF(Obstacle, _spriteAutotiler, _borderRends, _animator, _mainVisualsTransform, _animationAnchors,
              _onSpawnedEffectPrefab)
    WATCH(IsAnimating, DoneAnimating, _spawnOrigin)
};
NAMES(JellyObstacle::AnimationState, NONE, IDLE, DONE, CENTER, RIGHT_TO_LEFT, LEFT_TO_RIGHT, BOTTOM_TO_TOP,
      TOP_TO_BOTTOM)
}
