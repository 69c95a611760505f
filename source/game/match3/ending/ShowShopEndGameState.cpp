/*
 * Chooses between the promo shop and the main shop when the player wants to buy. The continue
 * dialog state supplies the cost to compare with, and DoFreeContinue sends control back to it.
 */
#include "ShowShopEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/shelves/PromoShopDialogController.h"

REGISTER_COMPONENT(Match3::ShowShopEndGameState)

namespace Match3
{
void ShowShopEndGameState::OnEnter()
{
    // With a cost of 100, 99 coins count as short and 100 do not. Without a progression handler
    // the main shop opens.
    const bool isShort = Common::ProgressionHandler::Exists() &&
                         Common::ProgressionHandler::Instance()->GetNumCoins() < CurrentContinueCost;
    if (!isShort || !_promoShopPrefab)
        return OpenMainShop();
    // Callbacks are added only at creation, since adding them on each visit would make them fire
    // repeatedly.
    if (!_instantiatedPromoShopDialog)
    {
        _instantiatedPromoShopDialog = Object::Create(*_promoShopPrefab).Get<Common::PromoShopDialogController>();
        _instantiatedPromoShopDialog->OnCloseDialogCallback.Add(this, &ShowShopEndGameState::OpenPreviousDialog);
        _instantiatedPromoShopDialog->OpenMainShopCallback.Add(this, &ShowShopEndGameState::OpenMainShop);
    }
    _instantiatedPromoShopDialog->OpenDialog();
}

void ShowShopEndGameState::DoFreeContinue()
{
    auto* offer = _stateMachine->GetState<ShowContinueDialogEndGameState>();
    // Set before the switch, because OnEnter reads it.
    offer->RedeemFreeContinue = true;
    _stateMachine->SetState(offer);
}
}
