/*
 * Opens the shop as a state of its own and goes back to the state it was entered from when its
 * dialog hides. Enter is the way in, since it sets PreviousState and AddMovesCallback before
 * OnEnter uses them.
 */
#include "LevelShopState.h"

#include "engine/core/Log.h"
#include "game/shop/shelves/ShopDialogController.h"

namespace Common
{
void LevelShopState::Enter(StateMachine& machine, State* from, const Action<>& addMovesCallback)
{
    if (auto* shop = machine.GetState<LevelShopState>())
    {
        shop->PreviousState = from;
        // Overwritten on each entry, even with an empty callback, so that none is left from an
        // earlier visit.
        shop->AddMovesCallback = addMovesCallback;
    }
    machine.SetState<LevelShopState>();
}

void LevelShopState::OnEnter()
{
    if (!_shopDialogPrefab)
    {
        Log::Error("The level has no shop");
        return OpenPreviousDialog(); // the player must not stand before nothing
    }
    if (!_instantiatedShopDialog)
    {
        _instantiatedShopDialog = Object::Create(*_shopDialogPrefab).Get<ShopDialogController>();
        _instantiatedShopDialog->OnHideDialog.Add(this, &LevelShopState::OpenPreviousDialog);
    }
    _instantiatedShopDialog->TransitionInShop(false, true, AddMovesCallback);
}

void LevelShopState::CloseShop()
{
    // Cleared before the dialog closes, because hiding it calls OpenPreviousDialog, which must
    // then find nothing to return to.
    PreviousState = nullptr;
    if (_instantiatedShopDialog)
        _instantiatedShopDialog->CloseDialog();
}

void LevelShopState::OpenPreviousDialog()
{
    if (PreviousState)
        _stateMachine->SetState(PreviousState);
}
}
