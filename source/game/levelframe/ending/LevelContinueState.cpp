/*
 * Runs the offer to go on with a level: OnContinue takes a free continue or the coins, and
 * DoContinue, left to the derived state, resumes play. Too few coins lead to the shop, which
 * returns here when it is closed or calls OnMovesBought after a purchase. _continueCost is both
 * the price shown and the one charged.
 */
#include "LevelContinueState.h"

#include "LevelShopState.h"

#include "game/common/analytics/AnalyticsPlatform.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/ContinueDialog.h"

namespace Common
{
void LevelContinueState::CreateDialog(int price, const std::string& sound)
{
    _dialog = Object::Create(*_dialogPrefab).Get<ContinueDialog>();
    OpenDialog();
    _continueCost = price;
    _dialog->SetContinueCost(price);
    SoundManager::SoundManager::TryPlay(sound);
}

void LevelContinueState::OpenDialog()
{
    using Self = LevelContinueState;
    _dialog->OpenDialog(To(this, &Self::OnContinue), To(this, &Self::OnEndGame), To(this, &Self::GoToShop),
                        To(this, &Self::OnMovesBought));
}

void LevelContinueState::OnContinue()
{
    if (!TakeFreeOne())
    {
        ProgressionHandler& player = *ProgressionHandler::Instance();
        // At a price of 900, 899 coins lead to the shop with nothing spent, and 900 are enough.
        if (player.GetNumCoins() < _continueCost)
            return GoToShop();
        player.SpendCoins(AnalyticsPlatform::MISC_PRODUCTS__LEVEL_CONTINUE, _continueCost);
    }
    DoContinue();
}

void LevelContinueState::GoToShop()
{
    _dialog->CloseDialog();
    LevelShopState::Enter(*_stateMachine, this, To(this, &LevelContinueState::OnMovesBought));
}

// A purchase may be agreed to long after the player has given up.
void LevelContinueState::OnMovesBought()
{
    // The moves are only granted while this offer or the shop is the current state.
    const State* current = _stateMachine->CurrentState;
    if (current == this || dynamic_cast<const LevelShopState*>(current))
        DoContinue();
}

void LevelContinueState::CloseAll()
{
    // CloseShop makes the shop forget this state, so closing it doesn't bring the offer back.
    if (auto* shop = dynamic_cast<LevelShopState*>(_stateMachine->CurrentState.Get()))
        shop->CloseShop();
    if (_dialog)
        _dialog->DestroyDialog();
}
}
