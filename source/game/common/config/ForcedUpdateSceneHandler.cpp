/*
 * Opens the store address from the remote configuration on a click, and turns to the one in the
 * settings when the first is empty or Browser::Open fails.
 */
#include "ForcedUpdateSceneHandler.h"

#include "services/Browser.h"
#include "services/RemoteConfig.h"
#include "services/Settings.h"

REGISTER_COMPONENT(ForcedUpdateSceneHandler)

void ForcedUpdateSceneHandler::StorePageClick()
{
    const std::string address = RemoteConfig::GetText("StorePathAndroid");
    if (address.empty() || !Browser::Open(address))
        Browser::Open(Settings::Get("store", "Page", "https://store.example.com/velmora-tales"));
}
