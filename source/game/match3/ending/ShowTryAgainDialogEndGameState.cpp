#include "ShowTryAgainDialogEndGameState.h"

#include "EndGameManager.h"
#include "ShowOutOfLivesDialogEndGameState.h"
#include "TryAgainDialog.h"

#include "game/common/items/BoostManager.h"
#include "game/common/items/BoosterToggle.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/session/GameModeBase.h"

REGISTER_COMPONENT(Match3::ShowTryAgainDialogEndGameState)

namespace Match3
{
void ShowTryAgainDialogEndGameState::OnEnter()
{
    SoundManager::SoundManager::TryPlay(_sfx);
    if (_dialog)
        _dialog->Show();
    else
        CreateDialog();
}

void ShowTryAgainDialogEndGameState::CreateDialog()
{
    GameModeBase& mode = *GameModeBase::Instance;
    _dialog = Object::Create(*_dialogPrefab).Get<TryAgainDialog>();
    _dialog->SetUp(mode.GetGameName(), mode.GetGoalsWithStatus());
    if (const auto* items = Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(mode.GetGameName()))
        _boosterToggles = _dialog->CreateBoosterToggles(StatDescriptions::NUM_TYPES_OF_BOOSTS, items->BoosterLibrary);
    Action<> tryAgain;
    tryAgain.Add(this, &ShowTryAgainDialogEndGameState::OnTryAgain);
    Action<> cancel;
    cancel.Add(this, &ShowTryAgainDialogEndGameState::OnEndGame);
    _dialog->Show(tryAgain, cancel);
}

void ShowTryAgainDialogEndGameState::OnTryAgain()
{
    GameModeBase& mode = *GameModeBase::Instance;
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        if (player.GetNumLives() < 1)
        {
            _dialog->Hide();
            return _stateMachine->SetState<ShowOutOfLivesDialogEndGameState>();
        }
        UseChosenBoosters();
        player.PrepareToEnterLevel(mode.GetGameName(), "level_retry");
    }
    PlayLevelMusic();
    _endGameManager->Hide();
    mode.ReloadGame();
    _dialog->GetObject().Destroy();
}

void ShowTryAgainDialogEndGameState::UseChosenBoosters() const
{
    if (!Common::BoostManager::Instance)
        return;
    for (const Ref<Common::BoosterToggle>& toggle : _boosterToggles)
        if (toggle && toggle->IsToggleOn())
            Common::BoostManager::Instance->UseBoost(toggle->BoosterNum(), 1);
}

void ShowTryAgainDialogEndGameState::OnEndGame()
{
    PlayLevelMusic();
    _endGameManager->OnComplete();
}
}
