#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

// Says that all levels are won, and leads on when it is left.
class OutOfLevelsDialogController : public Common::BasePopupDialogController
{
public:
    void HideDialog() override;

private:
    FIELDS_OF(Common::BasePopupDialogController)
};
