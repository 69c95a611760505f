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
    virtual void OpenDialogOnButtonPress();

protected:
    Ref<Text> _notEnoughStarsText;
    Ref<Text> _getStarsText;

private:
    void Open(bool isShort);

protected:
    FIELDS_OF(BasePopupDialogController, _notEnoughStarsText, _getStarsText)
    OPERATIONS_OF(BasePopupDialogController, OpenDialogOnButtonPress)
};
}
