/*
 * Starts attribution once a handler exists, logs who referred the player, and builds the link for
 * such a referral. Raf_Link writes the player's ID under deep_link_value, the same name that
 * onConversionDataSuccess looks up.
 */
#include "AppsFlyerHandler.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/common/singletons/BecomeInstance.h"
#include "services/Attribution.h"

REGISTER_COMPONENT(AppsFlyerHandler)

void AppsFlyerHandler::OnCreated()
{
    Common::BecomeInstance(Instance, *this);
}

void AppsFlyerHandler::Initialize()
{
    if (Instance)
        Begin();
}

Task<> AppsFlyerHandler::Begin()
{
    // Initialize drops the task, so errors are caught and logged here, where they are still at
    // hand.
    try
    {
        const std::string conversion = co_await Attribution::Start();
        // The handler may be gone by the time the service answers, so it is looked up again.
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
    const auto conversion = Json::ReadMembers(conversionData);
    if (!conversion)
        Log::Warning("What brought the player here can't be read");
    else if (const auto referrer = conversion->find("deep_link_value"); referrer != conversion->end())
        Log::Info("Install attributed to referrer ID: {}", referrer->second);
}

std::string AppsFlyerHandler::Raf_Link()
{
    const std::string address = Attribution::GetInvitationAddress();
    return address.empty()
               ? ""
               : address + "?pid=referral&c=refer_a_friend&deep_link_value=" + ApplicationRuntime::GetPlayerID();
}
