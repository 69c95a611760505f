/*
 * Registers the debug controller as a component; its overrides stand in the header.
 */
#include "BlockBlastInGameDebugController.h"

#include "engine/interface/InputField.h"
#include "engine/interface/ScrollView.h"

REGISTER_COMPONENT(BlockBlast::BlockBlastInGameDebugController)
