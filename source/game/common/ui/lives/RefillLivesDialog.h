#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
// Sells lives. A life that grows back closes it.
class RefillLivesDialog : public BasePopupDialogController
{
public:
    void GetFreeLives() {}
    void UseFreeLives() {}

    void OnCreated() override;
    void OnDestroyed() override;

protected:
    static bool BuyLives(); // false when the player can't pay

private:
    Ref<Text> _refillCostText;

protected:
    FIELDS_OF(BasePopupDialogController, _refillCostText)
};
}
