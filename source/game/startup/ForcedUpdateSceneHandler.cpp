/*
 * Opens the store's page through the browser service when StorePageClick is called.
 */
#include "ForcedUpdateSceneHandler.h"

#include "game/common/config/OutsideLink.h"

#include "services/Browser.h"

REGISTER_COMPONENT(ForcedUpdateSceneHandler)

void ForcedUpdateSceneHandler::StorePageClick()
{
    Browser::Open(Common::OutsideLink::GetAddress(Common::OutsideLink::Page::Store));
}
