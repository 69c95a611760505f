/*
 * Asks the attribution service at start what brought the player here, logs the referrer, and
 * builds the link with which a player invites others.
 */
#include "AppsFlyerHandler.h"

#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"
#include "game/common/boot/ApplicationRuntime.h"
#include "services/Attribution.h"

REGISTER_COMPONENT(AppsFlyerHandler)

void AppsFlyerHandler::OnCreated()
{
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    GetObject().MakePersistent();
}

void AppsFlyerHandler::Initialize()
{
    if (Instance)
        Begin();
}

Task<> AppsFlyerHandler::Begin()
{
    // Initialize doesn't wait for this task, so a failure is caught here and only logged.
    try
    {
        const std::string conversion = co_await Attribution::Start();
        // The component may have gone during the wait.
        if (Instance)
            Instance->onConversionDataSuccess(conversion);
    }
    catch (const std::exception& error)
    {
        Log::Warning("What brought the player here is unknown: {}", error.what());
    }
}

void AppsFlyerHandler::onConversionDataSuccess(const std::string& conversionData)
{
    const Json::Tree conversion = Json::Parse(conversionData);
    const auto referrer = conversion.find("deep_link_value");
    // A value that isn't a string, such as 42, is logged as its JSON text.
    if (referrer != conversion.end())
        Log::Info("Install attributed to referrer ID: {}",
                  referrer->is_string() ? referrer->get<std::string>() : referrer->dump());
}

std::string AppsFlyerHandler::Raf_Link()
{
    // The player's ID travels under the key that onConversionDataSuccess reads.
    return Attribution::GetInvitationAddress() +
           "?pid=referral&c=refer_a_friend&deep_link_value=" + ApplicationRuntime::GetPlayerID();
}
