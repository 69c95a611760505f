#pragma once

#include "Obstacle.h"

#include "engine/animation/Animator.h"
#include "game/match3/goals/GoalType.h"

namespace Match3
{
// Hands out a letter for each hit, one after another, until the goal has enough of them. Then it closes and stays.
class MailboxObstacle : public Obstacle
{
public:
    enum class AnimationState
    {
        NONE,
        GROWING,
        SHRINKING,
        CLOSE
    };

    void OnTileMatched(Referable* source, int numHits) override;
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override;
    bool BlocksFalling() const override { return true; }
    bool BlocksGrassSpawning() const override { return true; }
    bool CanBeHit() const override;
    bool CanBeDestroyed() const override { return false; }
    bool CanAlwaysBeTargetedByHelicopters() const override { return true; }
    void OnHit(int numHits) override; // one letter, whatever it is worth
    void OnMatch() override;

    void OnCreated() override;
    void Update() override;

protected:
    GoalType _goalType = GoalType::MAILBOX;
    std::string _onHitSfx = "mailbox_hit";

    void CheckForClose();
    virtual void Close();

private:
    static constexpr const char* ANIMATE_MAILBOX = "ANIMATE_MAILBOX";

    Ref<Animator> _animator;
    Asset<Template> _spawnItemPrefab;
    Ref<Object> _itemSpawnPos;
    int _queuedItems = 0; // besides the one that is coming out
    bool _playSingle = true;
    bool _closed = false;
    bool _isMatched = false;
    AnimationState _currentState = AnimationState::NONE;

    void ShowAnimation();
    void OnGrowComplete();
    void ShowEnvelope() const;
    void OnShrinkComplete();
    bool IsGoalComplete() const;

    FIELDS_OF(Obstacle, _animator, _spawnItemPrefab, _itemSpawnPos)
    WATCH(_closed, _queuedItems, _currentState, _isMatched)
};
NAMES(MailboxObstacle::AnimationState, NONE, GROWING, SHRINKING, CLOSE)
}
