#include "OutOfStarsDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::OutOfStarsDialogController)

namespace Common
{
void OutOfStarsDialogController::OpenDialog()
{
    Open(true);
}

void OutOfStarsDialogController::OpenDialogOnButtonPress()
{
    Open(false);
}

void OutOfStarsDialogController::Open(bool isShort)
{
    Show(_notEnoughStarsText, isShort);
    Show(_getStarsText, !isShort);
    BasePopupDialogController::OpenDialog();
}
}
