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
#include "game/common/ui/level/ContinueDialog.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/session/GameModeBase.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ShowContinueDialogEndGameState)

namespace Match3
{
namespace
{
constexpr int UsualPrice = 900;
const std::string PriceSource = "level_continue";

template <class Owner>
Action<> To(Owner* owner, void (Owner::*operation)())
{
    Action<> action;
    action.Add(owner, operation);
    return action;
}
}

void ShowContinueDialogEndGameState::OnEnter()
{
    GameModeBase::Instance->SendLevelContinueDialogShownAnalytics();
    if (RedeemFreeContinue)
        return DoContinue();

    _isFreeContinueFromOffer =
        Common::ProgressionHandler::Exists() && GetFreeOffersTaken() < Match3RemoteConfig::GetNumFreeCoinOffers();
    if (!_dialog)
        CreateDialog();
    else
        OpenDialog();
    if (auto* shop = _stateMachine->GetState<ShowShopEndGameState>())
        shop->CurrentContinueCost = _continueCost;
    if (_isFreeContinueFromOffer)
        ShowFreeOffer();
}

void ShowContinueDialogEndGameState::CreateDialog()
{
    _endGameManager->ShowDarkenScreen();
    _dialog = Object::Create(*_dialogPrefab).Get<Common::ContinueDialog>();
    OpenDialog();
    ChoosePrice();
    _dialog->SetContinueCost(_continueCost);
    SoundManager::SoundManager::TryPlay(_dialogSFX);
}

void ShowContinueDialogEndGameState::OpenDialog()
{
    using Self = ShowContinueDialogEndGameState;
    _dialog->OpenDialog(To(this, &Self::OnContinue), To(this, &Self::OnEndGame), To(this, &Self::GoToShop),
                        To(this, &Self::DoContinue));
}

void ShowContinueDialogEndGameState::ChoosePrice()
{
    _continueData.reset();
    _continueCost = UsualPrice;
    if (_continueDatas.empty())
        return;
    const auto continues = static_cast<std::size_t>(GameModeBase::Instance->RetryCount);
    _continueData = _continueDatas[std::min(continues, _continueDatas.size() - 1)];
    _continueCost = _continueData->Cost;
}

void ShowContinueDialogEndGameState::OnContinue()
{
    auto* player = Common::ProgressionHandler::Instance();
    if (!_isFreeContinueFromOffer)
    {
        if (player->GetNumCoins() < _continueCost)
            return GoToShop();
        player->SpendCoins(PriceSource, _continueCost);
    }
    DoContinue();
}

void ShowContinueDialogEndGameState::GoToShop()
{
    _dialog->CloseDialog();
    auto* shop = _stateMachine->GetState<ShowShopEndGameState>();
    shop->PreviousState = this;
    shop->AddMovesCallback = To(this, &ShowContinueDialogEndGameState::DoContinue);
    _stateMachine->SetState(shop);
}

void ShowContinueDialogEndGameState::DoContinue()
{
    if (auto* shop = dynamic_cast<ShowShopEndGameState*>(_stateMachine->CurrentState.Get()))
        shop->CloseShop();
    SoundManager::SoundManager::TryPlay(_continueSFX);
    PlayLevelMusic();

    GameModeBase& mode = *GameModeBase::Instance;
    mode.AddMovesRemaining(MOVES_TO_RESTORE);
    AddBoosters();
    if (Common::WinStreakManager::Instance)
        Common::WinStreakManager::Instance->NotifyGameContinued();
    mode.ResumeGame();

    if (std::exchange(_isFreeContinueFromOffer, false))
        Common::ProgressionHandler::SetInt(StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT,
                                           GetFreeOffersTaken() + 1);
    RedeemFreeContinue = false;
    if (_dialog)
        _dialog->DestroyDialog(false);
    mode.SendLevelContinuedAnalytics();
    _endGameManager->Hide();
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
    _dialog->DestroyDialog(false);
    _stateMachine->SetState<ShowTryAgainDialogEndGameState>();
}

// The free offer

int ShowContinueDialogEndGameState::GetFreeOffersTaken()
{
    return Common::ProgressionHandler::GetInt(StatDescriptions::FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT, 0);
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
