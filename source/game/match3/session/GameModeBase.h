#pragma once

#include "LevelDifficulty.h"

#include "game/common/modes/GameModeInterface.h"
#include "game/match3/goals/Goal.h"
#include "game/match3/goals/LevelGoal.h"

namespace Match3
{
class Match3GameSettings;

// A mode that plays on the match-3 board, as the board, the obstacles and the level's display see it.
class GameModeBase : public CoreKit::GameModeInterface
{
public:
    using LevelDifficulty = Match3::LevelDifficulty;
    struct LevelGoalWithStatus
    {
        Match3::LevelGoal LevelGoal;
        bool Completed = false;
    };

    static inline Ref<GameModeBase> Instance;

    const Match3GameSettings* GameSettings = nullptr;
    int RetryCount = 0;    // continues bought in this attempt
    bool IsLoaded = false; // false while a retry rebuilds the board

    int GetMovesRemaining() override = 0;
    virtual bool HasGoalRemaining(GoalType goalType, PieceType pieceType) = 0;
    virtual std::optional<std::vector<LevelGoal>> GetRemainingGoals() = 0; // none when a level has no end
    virtual std::vector<LevelGoalWithStatus> GetGoalsWithStatus() = 0;
    virtual bool ContainsGoal(const Goal& checkGoal) = 0;
    virtual void OnMove() = 0; // spends one move
    virtual void ResumeGame() = 0;
    virtual LevelDifficulty GetLevelDifficulty() = 0;
    virtual bool DidPlayerWin() = 0;

    // Called once the board is running, again after each retry.
    template <class Owner, class Base>
    void AddOnStartAction(Owner* owner, void (Base::*callback)())
    {
        _onStartAction.Add(owner, callback);
    }
    void ClearOnStartAction() { _onStartAction.Clear(); }

protected:
    Action<> _onStartAction;

    WATCH(RetryCount, IsLoaded)
};
}
