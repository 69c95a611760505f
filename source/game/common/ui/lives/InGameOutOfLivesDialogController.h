#pragma once

#include "RefillLivesDialog.h"

namespace Common
{
class CoinsHUDView;

// Refills lives after a lost level. Its OnOpenDialog leads back to where the player wanted to try again.
class InGameOutOfLivesDialogController : public RefillLivesDialog
{
public:
    Action<> OpenShopCallback;

    void HideDialog() override;
    void RefillLives();
    void OpenShopDialog();

private:
    void GoOn() override { HideDialog(); }
    void ShowCoins() override;

    Ref<CoinsHUDView> _storeCoinsView;

    FIELDS_OF(RefillLivesDialog, _storeCoinsView)
    OPERATIONS_OF(BasePopupDialogController, RefillLives, OpenShopDialog)
};
}
