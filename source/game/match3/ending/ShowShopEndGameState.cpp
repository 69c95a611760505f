#include "ShowShopEndGameState.h"

#include "ShowContinueDialogEndGameState.h"

#include "engine/core/Log.h"
#include "game/common/ui/shop/ShopDialogController.h"

REGISTER_COMPONENT(Match3::ShowShopEndGameState)

namespace Match3
{
void ShowShopEndGameState::OnEnter()
{
    if (!_shopDialogPrefab)
    {
        Log::Error("[Match3] ShopDialogPrefab is null");
        return OpenPreviousDialog(); // the player must not stand before nothing
    }
    if (!_instantiatedShopDialog)
    {
        _instantiatedShopDialog = Object::Create(*_shopDialogPrefab).Get<Common::ShopDialogController>();
        _instantiatedShopDialog->OnHideDialog.Add(this, &ShowShopEndGameState::OpenPreviousDialog);
    }
    _instantiatedShopDialog->TransitionInShop(false, true, AddMovesCallback);
}

// For play to go on: nothing reopens.
void ShowShopEndGameState::CloseShop()
{
    PreviousState = nullptr;
    if (_instantiatedShopDialog)
        _instantiatedShopDialog->CloseDialog();
}

void ShowShopEndGameState::OpenPreviousDialog()
{
    if (PreviousState)
        _stateMachine->SetState(PreviousState);
}

void ShowShopEndGameState::DoFreeContinue()
{
    auto* offer = _stateMachine->GetState<ShowContinueDialogEndGameState>();
    offer->RedeemFreeContinue = true;
    _stateMachine->SetState(offer);
}
}
