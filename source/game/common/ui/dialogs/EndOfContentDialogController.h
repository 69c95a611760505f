#pragma once

#include "BasePopupDialogController.h"

namespace Common
{
// For players who have finished the last level there is.
class EndOfContentDialogController : public BasePopupDialogController
{
};
}
