/*
 * Makes the holder of the jam session's settings reachable through Instance.
 */
#include "ZQTEventDataController.h"

#include "game/common/singletons/BecomeInstance.h"

void ZQTEventDataController::OnCreated()
{
    Common::BecomeInstance(Instance, *this);
}

REGISTER_COMPONENT(ZQTEventDataController)
