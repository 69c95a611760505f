#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
class CoinsHUDView;

// Refills lives after a lost level. Its OnOpenDialog leads back to where the player wanted to try again.
class InGameOutOfLivesDialogController : public BasePopupDialogController
{
public:
    Action<> OpenShopCallback;

    void OpenDialog() override;
    void HideDialog() override;
    void RefillLives();
    void OpenShopDialog();
    void GetFreeLives() {}
    void UseFreeLives() {}

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<CoinsHUDView> _storeCoinsView;
    Ref<Text> _refillCostText;

    FIELDS_OF(BasePopupDialogController, _storeCoinsView, _refillCostText)
    OPERATIONS_OF(BasePopupDialogController, RefillLives, OpenShopDialog)
};
}
