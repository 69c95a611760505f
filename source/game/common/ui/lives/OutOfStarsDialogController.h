#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
// Where stars come from: for a player who wants to travel without enough of them, or who asks.
class OutOfStarsDialogController : public BasePopupDialogController
{
public:
    void OpenDialog() override;
    void OpenDialogOnButtonPress();

private:
    Ref<Text> _notEnoughStarsText;
    Ref<Text> _getStarsText;

    void Open(bool isShort);

    FIELDS_OF(BasePopupDialogController, _notEnoughStarsText, _getStarsText)
    OPERATIONS_OF(BasePopupDialogController, OpenDialogOnButtonPress)
};
}
