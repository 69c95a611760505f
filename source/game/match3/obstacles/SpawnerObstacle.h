#pragma once

#include "IndexedHitSfx.h"
#include "Obstacle.h"

#include "game/common/sound/SoundName.h"
#include "game/match3/goals/GoalType.h"

class Animator;

namespace Common
{
class AnimatorStateHandler;
}

namespace Match3
{
// Releases three items with every third hit, as many as the level's goals need; then it closes for good. It never goes.
// Each matched piece beside it is a hit.
class SpawnerObstacle : public Obstacle
{
public:
    enum class AnimatorStates
    {
        NONE,
        SPAWN // entering it releases the items
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    bool BlocksGrassSpawning() const override { return true; }
    bool CanBeHit() const override { return !_closed; }
    bool CanBeDestroyed() const override { return false; }
    bool CanAlwaysBeTargetedByHelicopters() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override {}

    virtual void Spawn() = 0; // one item
    virtual int GetSpawnsRemaining() const = 0;
    bool CanSpawn() const { return GetSpawnsRemaining() > 0; }
    void OnReleased() { EndWork(); }
    bool ShouldClose() const { return !_closed && !CanSpawn(); }

    void OnCreated() override;
    void Update() override;

protected:
    static int GetThreshold(GoalType goalType); // 0 when the level has no such goal
    int GetRemaining(int needed) const;         // without what all of its type have released

private:
    static constexpr int HITS_FOR_SPAWN = 3;

    bool _closed = false;
    int _hitCounter = 0;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    SoundName _hitSfx = "magic_hat_hit";
    std::vector<IndexedHitSfx> _indexedHitSfx;
    SoundName _closeObstacleSfx = "magic_hat_close";

    void SetHitCounter(int hits);
    void OnOpened();

    FIELDS_OF(Obstacle, _hitSfx, _indexedHitSfx, _closeObstacleSfx)
    WATCH(_closed, _hitCounter)
};
}
