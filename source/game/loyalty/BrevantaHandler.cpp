/*
 * Hands the client's credentials and the player's id to the loyalty client, then asks it to sign a
 * former member in again. Initialize doesn't wait: errors come to the callbacks, which only log
 * them.
 */
#include "BrevantaHandler.h"

#include "engine/core/Log.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/loyalty/client/LMX.h"
#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(Brevanta::BrevantaHandler)

namespace Brevanta
{
using ZQ_Lumiscape::eLmxError;
using ZQ_Lumiscape::LMX;

void BrevantaHandler::OnCreated()
{
    Common::BecomeInstance(CurrentBrevantaHandlerInstance, *this);
}

void BrevantaHandler::OnDestroyed()
{
    // Another handler may have become the instance since; its reference must survive the end of
    // this one.
    if (CurrentBrevantaHandlerInstance == this)
        CurrentBrevantaHandlerInstance = nullptr;
}

void BrevantaHandler::Initialize()
{
    LMX::Initialize(LoyaltyServer::ClientId, LoyaltyServer::GetClientKey(), ApplicationRuntime::GetPlayerID());
    LMX::Reconnect(&BrevantaHandler::ReconnectCallback);
}

void BrevantaHandler::ReconnectCallback(eLmxError error)
{
    if (error != eLmxError::SUCCESS)
        Log::Warning("YV> Reconnect error: {}", NameOf(error));
}

void BrevantaHandler::MemberConsentCallback(eLmxError error)
{
    if (error != eLmxError::SUCCESS)
        Log::Warning("YV> consent error: {}", NameOf(error));
}
}
