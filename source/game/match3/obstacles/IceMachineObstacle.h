#pragma once

#include "Obstacle.h"

#include "game/match3/goals/GoalType.h"

namespace Match3
{
class IceMachineView;

// A crusher at the end of a strip of ice. Each hit feeds it one cell, the farthest, which is free again; the last one
// is too much for it.
class IceMachineObstacle : public Obstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    bool CanBeHit() const override { return _canBeHit; }
    void OnHit(int numHits) override;
    void OnMatch() override;
    virtual void SetKindValues();

    void OnCreated() override { SetKindValues(); }

protected:
    std::string _hitSfxName;
    std::string _matchSfxName;
    std::string _debugPrintName; // in the log
    GoalType _goalType = GoalType::NONE;

private:
    Ref<IceMachineView> _horizontalView;
    Ref<IceMachineView> _verticalView;
    Ref<Object> _helperParent; // at the crusher
    Asset<Template> _onMatchedEffectPrefab;
    Ref<IceMachineView> _currentView; // none without a direction
    bool _canBeHit = true;

    void HitMachine(); // one cell is eaten up
    void OnMatchAnimation();

    FIELDS_OF(Obstacle, _horizontalView, _verticalView, _helperParent, _onMatchedEffectPrefab)
};
}
