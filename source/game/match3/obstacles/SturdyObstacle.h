#pragma once

#include "Obstacle.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/goals/GoalType.h"

namespace Match3
{
// Fills its cells and takes five hits. Each shows in its look; the last one counts for its goal.
class SturdyObstacle : public Obstacle
{
public:
    static constexpr int HitsToBreak = 5;

    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

protected:
    struct Manner
    {
        const char* HitTrigger; // of its animator
        const char* HitSfx;
        const char* MatchSfx;
        GoalType Goal;
    };
    explicit SturdyObstacle(const Manner& manner) : _manner(manner) {}

    virtual void Vanish() { RemoveFromBoard(); } // it is broken and counted

private:
    Manner _manner;
    Ref<Animator> _animator;
    std::vector<Ref<SpriteRenderer>> _pieceRenderers; // by hits left; the last one shows it whole
    std::vector<Asset<Template>> _onHitEffectPrefabs; // one for each hit; the last one stays in use
    Asset<Template> _onMatchedEffectPrefab;
    std::size_t _hitEffectIndex = 0;

    void ShowHitEffect();

    FIELDS_OF(Obstacle, _animator, _pieceRenderers, _onHitEffectPrefabs, _onMatchedEffectPrefab)
};
}
