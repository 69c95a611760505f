/*
 * Offers another try at a lost level and carries it out, while the derived state decides what the
 * dialog tells and how the level reloads. Without a life, OnTryAgain hides the dialog and goes to
 * LevelOutOfLivesState. A later OpenDialog then shows the same dialog with its toggles again.
 */
#include "LevelRetryState.h"

#include "LevelOutOfLivesState.h"
#include "RetryDialog.h"

#include "game/common/analytics/AnalyticsPlatform.h"
#include "game/levelframe/items/BoosterToggle.h"
#include "game/common/modes/GameModeInterface.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/ProgressionHandler.h"

namespace Common
{
void LevelRetryState::OpenDialog()
{
    // A dialog that exists is only made visible. Setting it up again would add its button
    // listeners and toggles twice.
    if (_dialog)
        return _dialog->Show();
    const std::string mode = GetMode().GetGameName();
    _dialog = Object::Create(*_dialogPrefab).Get<RetryDialog>();
    _dialog->SetUp(mode);
    ShowResult(To(this, &LevelRetryState::OnTryAgain), To(this, &LevelRetryState::OnEndGame));
    if (const auto* items = GameModeSettings::GetBoosterAndPowerupGameModeSettings(mode))
        _boosterToggles =
            _dialog->CreateBoosterToggles(static_cast<int>(items->BoosterLibrary.size()), items->BoosterLibrary);
}

void LevelRetryState::OnTryAgain()
{
    // Without a ProgressionHandler the level reloads, and neither lives nor boosters are touched.
    if (ProgressionHandler::Exists())
    {
        ProgressionHandler& player = *ProgressionHandler::Instance();
        if (player.GetNumLives() < 1)
        {
            _dialog->Hide();
            _stateMachine->SetState<LevelOutOfLivesState>();
            return ReportNoLives(player);
        }
        // Boosters are used only after the check for lives, so a player who is sent away keeps
        // them.
        UseChosenBoosters(player);
        player.PrepareToEnterLevel(GetMode().GetGameName(), AnalyticsPlatform::MISC_PRODUCTS__LEVEL_RETRY);
        ReportLife(player);
    }
    PlayLevelMusic();
    _dialog->GetObject().Destroy();
    Reload();
}

void LevelRetryState::UseChosenBoosters(ProgressionHandler& player) const
{
    for (const Ref<BoosterToggle>& toggle : _boosterToggles)
        if (toggle && toggle->IsToggleOn())
            player.UseBoost(toggle->BoosterNum(), 1);
}
}
