#pragma once

#include "game/levelkit/LevelKitMode.h"
#include "game/levelkit/goals/LevelGoals.h"

class LevelGoalsUI;

// A mode that lays its level out on a table: the cards of bingo, or playing cards. It ends a moment after the last move.
class TableMode : public LevelKitMode
{
public:
    void AwakenMode() override;
    void FixedUpdateMode(float) override {}
    std::optional<CoreKit::GameModeCompletionData> GetGameData() override { return {}; }

protected:
    Ref<LevelGoalsUI> _goalsUI;
    Asset<Template> _endGamePrefab;

    void UnlockPowerups(); // when the first lessons are over
    void EndLevel(bool playerWon, int coinReward, const GoalImages& images);
    virtual void ClearTable() {} // what would stand in the way of the ending

    FIELDS_OF(LevelKitMode, _goalsUI, _endGamePrefab)

private:
    bool _mayUnlock = true;

    Routine DelayedGameOver(bool playerWon, const GoalImages* images);
};
