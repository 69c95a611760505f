#pragma once

#include "IAuthenticationService.h"
#include "ICloudIOService.h"
#include "ILeaderboardService.h"

#include "engine/world/Component.h"

namespace Common
{
// The one way to the game's server. Without a server there is none, and callers go on.
class CloudServiceHandler : public Component
{
public:
    enum class OnlineState
    {
        UNKNOWN,
        ONLINE,
        OFFLINE
    };
    enum class StatusCode
    {
        NONE,
        SUCCESS,
        FAIL,
        OTHER
    };

    static inline Ref<CloudServiceHandler> Instance;

    IAuthenticationService* AuthenticationService = nullptr;
    ICloudIOService* CloudIOService = nullptr;
    ILeaderboardService* LeaderboardService = nullptr;
    bool Initialized = false; // a start attempt has ended, online or not
    OnlineState OnlineStatus = OnlineState::UNKNOWN;

    // None while there is no server.
    static IAuthenticationService* GetAccounts() { return Instance ? Instance->AuthenticationService : nullptr; }

    virtual Task<> Initialize() = 0;

    // Of the account; "" while there is none to ask.
    virtual std::string GetUsername() const { return ""; }
    virtual std::string GetUserId() const { return ""; }
    virtual std::string GetUserJoinDate() const { return ""; }
    virtual Task<StatusCode> ChangeUsername(std::string /*newName*/) { return Task<StatusCode>::Of(StatusCode::OTHER); }

    // Whatever needs the server asks this first. One of the two answers comes at once: `isOnlineAction` when the server
    // can be reached, else `preCheckFailAction`. With `runContinuousCheck` the game goes on looking for the server:
    // `firstCheckFailAction` comes when the next look fails too, and `isOnlineAction` in the end. Nothing is called
    // after `source` is gone.
    virtual Task<> RunConnectionCheckAsync(bool /*runContinuousCheck*/, Ref<Referable> /*source*/,
                                           std::function<void()> /*preCheckFailAction*/,
                                           std::function<void()> /*isOnlineAction*/,
                                           std::function<void()> /*firstCheckFailAction*/,
                                           bool /*attemptConnectOnSuccess*/)
    {
        return Task<>::Of();
    }
    // `source` no longer waits. With `checkSource` a check that someone else began goes on.
    virtual void StopConnectionCheck(Ref<Referable> /*source*/, std::function<void()> /*stopAction*/,
                                     bool /*checkSource*/)
    {
    }

    // The next Initialize starts over.
    virtual void Reset()
    {
        Initialized = false;
        if (AuthenticationService)
            AuthenticationService->ResetData();
    }
};
NAMES(CloudServiceHandler::OnlineState, UNKNOWN, ONLINE, OFFLINE)
}
