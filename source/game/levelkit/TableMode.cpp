#include "TableMode.h"

#include "engine/interface/Button.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/AnimatedCharacterUI.h"
#include "game/levelkit/ending/EndGameManager.h"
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

// A win is stored at once: nobody loses it who leaves now.
void TableMode::RunEnding(bool playerWon, int coinReward, const GoalImages& images)
{
    CloseControls();
    if (_character)
        playerWon ? _character->DoWin() : _character->DoLose();
    _endGameManager = Object::Create(*_endGamePrefab).Get<EndGameManager>();
    if (playerWon)
    {
        RecordWin(coinReward);
        _endGameManager->PayForMoves(GetMovesRemaining());
    }
    StartRoutine(DelayedGameOver(playerWon, &images));
}

Routine TableMode::DelayedGameOver(bool playerWon, const GoalImages* images)
{
    co_await Seconds{TimeToSeeTheEnd};
    ClearTable();
    _endGameManager->Init(GetMovesRemaining(), *images, this, _goalsUI->GetGoals());
    _endGameManager->Run(playerWon, To(&TableMode::OnEndGameComplete));
    if (!playerWon && Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->HandleProgression();
}
