#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

#include <string>
#include <vector>

namespace Common
{
// The player's data on the server, in objects that subscribers contribute under a key ("STATS" is the player's record).
class ICloudIOService
{
public:
    virtual ~ICloudIOService() = default;
    virtual Task<> SaveDataBySubscriberKeysAsync(std::vector<std::string> subKeys, bool reloadIfSaveFails,
                                                 bool ignoreVersions, bool checkDiff) = 0;
};

class ILeaderboardService
{
public:
    virtual ~ILeaderboardService() = default;
    virtual Task<> UpdateLeaderboardAsync(std::string id, std::int64_t score) = 0;
};

// The one way to the game's server. Without a server there is none, and callers go on.
class CloudServiceHandler : public Component
{
public:
    static inline Ref<CloudServiceHandler> Instance;

    ICloudIOService* CloudIOService = nullptr;
    ILeaderboardService* LeaderboardService = nullptr;
    bool Initialized = false; // a start attempt has ended, online or not

    virtual Task<> Initialize() = 0;
    // Of the check that runs until the server is reached again. With `checkSource` only if this source began it.
    virtual void StopConnectionCheck(const Ref<Component>& /*source*/, const Action<>& /*stopAction*/,
                                     bool /*checkSource*/)
    {
    }
};
}
