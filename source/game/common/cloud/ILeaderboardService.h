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

// The players who climb one board together while an event runs.
struct FullLeaderboardData
{
    std::vector<LeaderboardInfo> Entries; // best first
    std::int64_t CohortSize = 0;
    std::int64_t MaxCohortSize = 0;
};

// Boards of the whole world, and those of events. A read answers none when the server can't be asked or failed.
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

    // Boards of events: joining one, looking at it, ending it with the player's result. Each answers none when it failed,
    // and the player may try again: joining or ending twice does no harm.
    using EventBoardAnswer = std::optional<FullLeaderboardData>;
    virtual Task<EventBoardAnswer> RollEventLeaderboardAsync(std::string /*id*/, Cancellation)
    {
        return Task<EventBoardAnswer>::Of();
    }
    virtual Task<EventBoardAnswer> GetEventLeaderboardAsync(std::string /*id*/, Cancellation)
    {
        return Task<EventBoardAnswer>::Of();
    }
    virtual Task<EventBoardAnswer> ClaimEventLeaderboardAsync(std::string /*id*/, Cancellation)
    {
        return Task<EventBoardAnswer>::Of();
    }
    // Adds to the player's score. With `autoJoin`, who isn't on the board joins it first.
    virtual Task<EventBoardAnswer> UpdateEventLeaderboardAsync(std::string /*id*/, std::int64_t /*score*/,
                                                               std::int64_t /*subscore*/, Cancellation,
                                                               bool /*autoJoin*/)
    {
        return Task<EventBoardAnswer>::Of();
    }
};
}
