#pragma once

#include "game/common/config/RemoteReader.h"

#include <map>

namespace Common
{
// Which event an entry is for, or of which kind the one that it brings.
struct RemoteEventHeader
{
    std::string _eventID;
    std::string _eventDataType;
    FIELDS(_eventID, _eventDataType)
};

// Collects the events, and the leaderboards of events, that the remote configuration holds.
class RemoteEventRemoteConfig : public RemoteReader<RemoteEventRemoteConfig>
{
public:
    static inline const std::string LEADERBOARD_KEY = "LEADERBOARDMODE"; // in capitals or not
    static inline const std::string EVENT_KEY = "EVENT";

    struct Config
    {
        std::string Key;
        std::string Json;
        FIELDS(Key, Json)

        bool operator==(const Config&) const = default;
    };
    using ConfigsByEvent = std::map<std::string, std::vector<Config>>;

    const std::vector<Config>& EventConfigs() const { return _eventConfigs; }
    const std::vector<Config>& LeaderboardConfigs() const { return _leaderboardConfigs; }

    void RefreshConfig() override;
    static void SendAnalytic(const ABTestCommonInfo& testData) { SendAB_Analytic(&testData); }

private:
    std::vector<Config> _eventConfigs;
    std::vector<Config> _leaderboardConfigs;
    std::string _lastConfigHash;

    WATCH(_lastConfigHash)
};
}
