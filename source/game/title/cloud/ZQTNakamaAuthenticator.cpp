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
    const auto restartEvents = [hasChanged]
    {
        if (hasChanged && Common::EventManager::Instance)
            Common::EventManager::Instance->Restart();
    };
    restartEvents();
    co_await NakamaAuthenticator::Reload(formerUserId);
    restartEvents();
}
