/*
 * Waits for Facebook, but gives up after 51 pauses of 0.025 seconds, about 1.3 seconds.
 */
#include "ZQTNakamaHandler.h"

#include "game/account/FacebookHandler.h"

REGISTER_COMPONENT(ZQTNakamaHandler)

Task<> ZQTNakamaHandler::WaitForServices()
{
    constexpr int MostAttempts = 51;
    for (int attempt = 0; attempt < MostAttempts && !FacebookHandler::IsInitialized(); ++attempt)
        co_await RealSeconds{0.025};
}
