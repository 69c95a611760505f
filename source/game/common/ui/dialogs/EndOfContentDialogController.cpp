/*
 * Registers the dialog, which behaves just as its base class does.
 */
#include "EndOfContentDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Button.h"

REGISTER_COMPONENT(Common::EndOfContentDialogController)
