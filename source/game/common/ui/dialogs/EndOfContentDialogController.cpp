#include "EndOfContentDialogController.h"

#include "engine/Widgets.h"

REGISTER_COMPONENT(Common::EndOfContentDialogController)
