#include "ZQTNakamaAuthenticator.h"

#include "game/backend/CloudServiceHandler.h"
#include "game/common/platform/FacebookHandler.h"
#include "game/events/EventManager.h"

REGISTER_COMPONENT(ZQTNakamaAuthenticator)

std::string ZQTNakamaAuthenticator::GetThirdPartyAuthToken(AuthTypes type) const
{
    return type == AuthTypes::FACEBOOK ? FacebookHandler::GetCurrentAccessToken() : "";
}

void ZQTNakamaAuthenticator::OnDeleteAccount()
{
    FacebookHandler::Logout();
}

Task<> ZQTNakamaAuthenticator::Reload(std::string formerUserId)
{
    const std::string userId = Common::CloudServiceHandler::Instance->GetUserId();
    const bool hasChanged = formerUserId.empty() || formerUserId != userId;
    if (hasChanged && Common::EventManager::Instance)
        Common::EventManager::Instance->Restart();
    co_await NakamaAuthenticator::Reload(formerUserId);
    // Its progress in events has just arrived, and stays; its levels decide which events it may see.
    if (hasChanged && Common::EventManager::Instance)
        Common::EventManager::Instance->Initialize(true);
}
