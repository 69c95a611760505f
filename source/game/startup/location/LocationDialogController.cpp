/*
 * Turns a retry in a location dialog into a fresh, forced check by the shared handler, and does
 * nothing when there is none.
 */
#include "LocationDialogController.h"

#include "StateReverseLookupHandler.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(LocationDialogController)

void LocationDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    GetObject().MakePersistent();
}

void LocationDialogController::RetryUpdateLocation()
{
    if (StateReverseLookupHandler::Instance)
        StateReverseLookupHandler::Instance->ForceUpdateLocation();
}
