#include "TableMode.h"

#include "engine/interface/Button.h"
#include "game/levelkit/goals/LevelGoalsUI.h"

namespace
{
constexpr double TimeToSeeTheEnd = 1.5;
}

void TableMode::AwakenMode()
{
    Running = this;
    _settingsButton->IsInteractable = false; // until there is something to open
}

void TableMode::EndLevel(bool playerWon, int coinReward, const GoalImages& images)
{
    Conclude(playerWon, coinReward, *_endGamePrefab);
    StartRoutine(DelayedGameOver(playerWon, &images));
}

Routine TableMode::DelayedGameOver(bool playerWon, const GoalImages* images)
{
    co_await Seconds{TimeToSeeTheEnd};
    ClearTable();
    RunEnding(playerWon, *images, _goalsUI->GetGoals());
}
