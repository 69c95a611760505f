#pragma once

#include "Obstacle.h"

#include "game/match3/goals/GoalType.h"

class Animator;

namespace Match3
{
// Honey over a piece, which falls along with the others but matches nothing. One match beside it, or a powerup on it,
// wipes it off.
class HoneyObstacle : public Obstacle
{
public:
    enum class AnimationState
    {
        NONE,
        SPAWN, // still pouring: it neither holds its piece nor can be hit
        FINISHED
    };

    void SetObstacleType(ObstacleType obstacle) override;
    void OnPlaced(const ObstacleInfo& info) override;
    // Each rocket of a rocket-and-bomb combination counts by itself.
    void OnTileMatched(Referable* source, int numHits) override;
    bool BlocksFalling() const override { return false; }
    bool BlocksMatching() const override { return _animationState == AnimationState::NONE && !_blockingMatchingPiece; }
    bool IsStruckDespitePowerup() const override { return true; }
    ObstacleLayer GetObstacleLayer() const override { return ObstacleLayer::TOP; }
    void OnHit(int numHits) override;
    void OnMatch() override;
    void SpawnIn() override;

    void OnCreated() override;

protected:
    GoalType _goalType = GoalType::HONEY;
    std::string _matchSfx;

private:
    Asset<Template> _onMatchedEffectPrefab;
    Ref<Animator> _animator;
    bool _blockingMatchingPiece = false; // the piece below is already going
    AnimationState _animationState = AnimationState::NONE;

    void OnFinished();
    bool IsPieceBeingMatched() const;
    Routine WaitForMatchingPiece();

    FIELDS_OF(Obstacle, _onMatchedEffectPrefab, _animator)
};
}
