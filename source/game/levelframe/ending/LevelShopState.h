#pragma once

#include "LevelEndState.h"

namespace Common
{
class ShopDialogController;

// The shop, over the game. Closing it leads back to the dialog that it was opened from.
class LevelShopState : public LevelEndState
{
public:
    Ref<State> PreviousState;
    Action<> AddMovesCallback; // after a purchase that brings moves

    // From a dialog of this chain. Without a callback moves are of no use there.
    static void Enter(StateMachine& machine, State* from, const Action<>& addMovesCallback = {});

    void OnEnter() override;
    void CloseShop(); // for play to go on: nothing reopens
    void OpenPreviousDialog();

private:
    Asset<Template> _shopDialogPrefab;
    Ref<ShopDialogController> _instantiatedShopDialog;

protected:
    FIELDS(_shopDialogPrefab)
};
}
