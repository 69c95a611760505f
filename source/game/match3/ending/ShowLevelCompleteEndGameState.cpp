#include "ShowLevelCompleteEndGameState.h"

#include "EndGameManager.h"
#include "LevelCompleteDialog.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::ShowLevelCompleteEndGameState)

namespace Match3
{
void ShowLevelCompleteEndGameState::OnEnter()
{
    _endGameManager->ShowDarkenScreen();
    _endGameManager->CountCoinsOnTheirWay();
    _endGameManager->HasPaid = true;
    PayCoins();

    GameModeBase& mode = *GameModeBase::Instance;
    auto* dialog = Object::Create(*mode.GameSettings->LevelCompleteDialogPrefab).Get<LevelCompleteDialog>();
    Action<> complete;
    complete.Add(this, &ShowLevelCompleteEndGameState::OnDialogComplete);
    dialog->SetCompleteCallback(complete);
    dialog->OpenDialog(mode.GetGameName());
}

void ShowLevelCompleteEndGameState::PayCoins()
{
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Set(
            Common::StatDescriptions::NUM_COINS,
            GoalsManager::Instance->GetCurrentVal(GoalType::COIN, PieceType::NONE));
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->UpdateCoinMeta();
}

void ShowLevelCompleteEndGameState::OnDialogComplete()
{
    PlayLevelMusic();
    _endGameManager->OnComplete();
}
}
