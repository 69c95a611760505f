#pragma once

#include "engine/world/Template.h"
#include "game/common/modes/GameModeInterface.h"
#include "game/levelkit/goals/LevelGoals.h"

// After a win the moves that are left turn into coins, one by one, and fly to a counter that takes the place of the
// goals. It only shows: the player has been paid for all of them before (see EndGameManager).
class AwardCoins : public Component
{
public:
    enum class State
    {
        NONE,
        RUNNING,
        DONE // the last coin has started
    };
    static constexpr int COINS_PER_MOVE = 4;

    static inline Ref<AwardCoins> Instance;

    int MovesRemaining = 1; // not yet turned into coins

    void Run(const GoalImages& goalImages, CoreKit::GameModeInterface* gameMode);
    bool IsDone() const { return _currentState == State::DONE; }
    void Stop() { _currentState = State::DONE; }
    void ClearMoves() const; // from the counter of the mode, when nobody waits for the coins
    void ShowCoin();

    void OnCreated() override;
    void Update() override;

private:
    State _currentState = State::NONE;
    float _timeBetweenAwarding = 0.5f;
    float _timeUntilAward = 0;
    Ref<CoreKit::GameModeInterface> _gameMode;
    Asset<Template> _coinPrefab;
    Ref<Object> _coinParent;
    int _coinAward = COINS_PER_MOVE;
    float _coinDipAmount = 10;

    FIELDS(_timeBetweenAwarding, _coinPrefab, _coinParent, _coinDipAmount)
    WATCH(MovesRemaining, _currentState)
};
NAMES(AwardCoins::State, NONE, RUNNING, DONE)
