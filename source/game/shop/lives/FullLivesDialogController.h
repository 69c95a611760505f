#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
// Tells that there is nothing to refill: lives are full, or endless for a while.
class FullLivesDialogController : public BasePopupDialogController
{
public:
    void TryOpenDialogOnButtonPress(); // not while lives are missing

private:
    Ref<Object> _fullLivesContentParent;
    Ref<Text> _numFullLivesText;
    Ref<Object> _infiniteLivesContentParent;

    FIELDS_OF(BasePopupDialogController, _fullLivesContentParent, _numFullLivesText, _infiniteLivesContentParent)
    OPERATIONS_OF(BasePopupDialogController, TryOpenDialogOnButtonPress)
};
}
