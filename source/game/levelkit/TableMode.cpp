#include "TableMode.h"

#include "engine/interface/Button.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/levelkit/powerups/InGamePowerups.h"

namespace
{
constexpr double TimeToSeeTheEnd = 1.5;
}

void TableMode::AwakenMode()
{
    _settingsButton->IsInteractable = false; // until there is something to open
}

// A lesson may have put the free one into the player's hand. It stays free until he uses it, also when he puts it back.
void TableMode::UnlockPowerups()
{
    if (!std::exchange(_mayUnlock, false) || InGamePowerups::HasActivePowerup())
        return;
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
}

void TableMode::EndLevel(bool playerWon, int coinReward, const GoalImages& images)
{
    if (playerWon && Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
    Conclude(playerWon, coinReward, *_endGamePrefab);
    StartRoutine(DelayedGameOver(playerWon, &images));
}

Routine TableMode::DelayedGameOver(bool playerWon, const GoalImages* images)
{
    co_await Seconds{TimeToSeeTheEnd};
    ClearTable();
    RunEnding(playerWon, *images, _goalsUI->GetGoals());
}
