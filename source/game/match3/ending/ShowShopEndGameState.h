#pragma once

#include "EndGameState.h"
#include "engine/world/Template.h"

namespace Common
{
class ShopDialogController;
}

namespace Match3
{
// The shop, over the game. Closing it leads back to the dialog that it was opened from.
class ShowShopEndGameState : public EndGameState
{
public:
    Ref<Common::State> PreviousState;
    int CurrentContinueCost = 0;
    Action<> AddMovesCallback; // after a purchase that brings moves

    void OnEnter() override;
    void OnStateUpdate() override {}
    void CloseShop();
    void OpenPreviousDialog();
    void DoFreeContinue();

private:
    Asset<Template> _shopDialogPrefab;
    Ref<Common::ShopDialogController> _instantiatedShopDialog;

    FIELDS(_shopDialogPrefab)
    WATCH(CurrentContinueCost)
};
}
