#pragma once

#include "engine/world/Task.h"
#include "services/GameServer.h"

#include <optional>
#include <string>
#include <vector>

namespace Common
{
// One row of a leaderboard, as the server wrote it.
struct LeaderboardInfo
{
    std::string Rank;
    std::string Username;
    std::string UserId;
    std::string Score;

    int GetRankAsNumber() const { return GetStringAsNumber(Rank); }
    int GetScoreAsNumber() const { return GetStringAsNumber(Score); }
    std::string GetFormattedRank() const { return GetFormattedString(Rank); }
    std::string GetFormattedScore() const { return GetFormattedString(Score); }

    static int GetStringAsNumber(const std::string& text); // 0, with an error in the log, when it is none
    static std::string GetFormattedString(const std::string& text);
};

// Boards of the whole world. A read answers none when the server can't be asked or failed.
class ILeaderboardService
{
public:
    using Rows = std::optional<std::vector<LeaderboardInfo>>;

    virtual ~ILeaderboardService() = default;
    virtual Task<> UpdateLeaderboardAsync(std::string id, std::int64_t score) = 0;
    virtual Task<Rows> GetLeaderboardAsync(std::string /*id*/, int /*fetchLimit*/, bool /*onlyFriends*/, Cancellation)
    {
        return Task<Rows>::Of();
    }
    virtual Task<std::optional<LeaderboardInfo>> GetUserLeaderboardInfoAsync(std::string /*id*/, Cancellation)
    {
        return Task<std::optional<LeaderboardInfo>>::Of();
    }
};
}
