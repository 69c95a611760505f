/*
 * Offers extra moves when a level is about to be lost. On entry it reopens the existing dialog or
 * creates one at a price picked by the number of retries, passes that price to the shop state, and
 * may run the free offer on top. DoContinue grants moves and boosters and resumes the game, while
 * OnEndGame reports the loss and moves on to the retry dialog. The shop state can also set
 * RedeemFreeContinue and enter this state, which then continues without showing the dialog.
 */
#include "ShowContinueDialogEndGameState.h"

#include "EndGameManager.h"
#include "Match3RemoteConfig.h"
#include "ShowShopEndGameState.h"
#include "ShowTryAgainDialogEndGameState.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/ContinueDialog.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/LevelGoalsUI.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ShowContinueDialogEndGameState)

namespace Match3
{
void ShowContinueDialogEndGameState::OnEnter()
{
    GameModeBase::Instance->SendLevelContinueDialogShownAnalytics();
    // This path leaves before ChoosePrice, so DoContinue hands out the boosters of whichever tier
    // was chosen earlier, if there was one.
    if (RedeemFreeContinue)
        return DoContinue();

    // With two offers configured, stored counts of 0 and 1 still give one and a count of 2 does
    // not. Without a progression handler nothing is free, as the count could not be kept.
    _isFreeContinueFromOffer =
        Common::ProgressionHandler::Exists() && GetFreeOffersTaken() < Match3RemoteConfig::GetNumFreeCoinOffers();
    // A dialog that still exists is opened again as it is: no new price is chosen and the screen
    // is not darkened a second time.
    if (_dialog)
        OpenDialog();
    else
    {
        GetInParents<EndGameManager>()->ShowDarkenScreen();
        CreateDialog(ChoosePrice(), _dialogSFX);
    }
    // The shop compares the player's coins with this cost to decide which shop to open.
    if (auto* shop = _stateMachine->GetState<ShowShopEndGameState>())
        shop->CurrentContinueCost = _continueCost;
    LevelGoalsUI::Instance->StandOut(true);
    if (_isFreeContinueFromOffer)
        ShowFreeOffer();
}

void ShowContinueDialogEndGameState::OnExit()
{
    LevelGoalsUI::Instance->StandOut(false);
}

int ShowContinueDialogEndGameState::ChoosePrice()
{
    _continueData.reset();
    // Must come before the index below, because size() - 1 wraps around to a huge number when the
    // list is empty.
    if (_continueDatas.empty())
        return USUAL_PRICE;
    const auto continues = static_cast<std::size_t>(GameModeBase::Instance->RetryCount);
    // Retries past the end of the list stay on the last tier: with three tiers, retry counts 0, 1
    // and 2 pick entries 0, 1 and 2, and a count of 5 still picks entry 2.
    _continueData = _continueDatas[std::min(continues, _continueDatas.size() - 1)];
    return _continueData->Cost;
}

void ShowContinueDialogEndGameState::DoContinue()
{
    CloseAll();
    SoundManager::SoundManager::TryPlay(_continueSFX);
    PlayLevelMusic();

    GameModeBase& mode = *GameModeBase::Instance;
    // Moves and boosters are added before ResumeGame, so that play goes on with them already in
    // place.
    mode.AddMovesRemaining(MOVES_TO_RESTORE);
    AddBoosters();
    if (Common::WinStreakManager::Instance)
        Common::WinStreakManager::Instance->NotifyGameContinued();
    mode.ResumeGame();

    // Cleared after use, or the next entry would grant another continue without asking.
    RedeemFreeContinue = false;
    mode.SendLevelContinuedAnalytics();
    GetInParents<EndGameManager>()->Hide();
}

void ShowContinueDialogEndGameState::AddBoosters() const
{
    if (!_continueData || !Common::InGameStats::Instance)
        return;
    for (const ContinueBoosterInfo& booster : _continueData->BoostersToSpawn)
        Common::InGameStats::Instance->StatsCache.Increment(
            Common::StatDescriptions::NUM_BOOST + std::to_string(booster.NumKey), booster.Amount);
}

void ShowContinueDialogEndGameState::OnEndGame()
{
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->SendLevelAttempt(Match3AnalyticsManager::AttemptOutcomeType::LOSS);
    GameModeBase::Instance->SendLevelLostAnalytics();
    _dialog->DestroyDialog();
    _stateMachine->SetState<ShowTryAgainDialogEndGameState>();
}

// The free offer

int ShowContinueDialogEndGameState::GetFreeOffersTaken()
{
    return Common::ProgressionHandler::GetInt(StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT, 0);
}

bool ShowContinueDialogEndGameState::TakeFreeOne()
{
    // The exchange clears the flag while reading it, so one offer pays for one continue: a second
    // call returns false and leaves the stored count alone.
    if (!std::exchange(_isFreeContinueFromOffer, false))
        return false;
    Common::ProgressionHandler::SetInt(StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT,
                                       GetFreeOffersTaken() + 1);
    return true;
}

void ShowContinueDialogEndGameState::ShowFreeOffer()
{
    using Self = ShowContinueDialogEndGameState;
    _dialog->RunTutorial(StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_NAME,
                         To(this, &Self::OnFreeCoinsForExtraMovesBegin),
                         To(this, &Self::OnFreeCoinsForExtraMovesComplete), true);
}

void ShowContinueDialogEndGameState::OnFreeCoinsForExtraMovesBegin()
{
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendPromoEventSeen(
            "start", StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_NAME, GetFreeOffersTaken() == 0, "");
}

void ShowContinueDialogEndGameState::OnFreeCoinsForExtraMovesComplete()
{
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendPromoEventSeen("end", StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_NAME,
                                                               GetFreeOffersTaken() == 0, "");
}
}
