#pragma once

#include "game/events/BaseEventDataScriptableObject.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
class EventRules;

// What the players from one rank to another get.
class LeaderboardPrizeEventStepData : public BaseEventStepData
{
public:
    int MinRank = 1;
    int MaxRank = 1;

    bool IsFreeReward() const override { return true; }
    bool Holds(int rank) const { return MinRank <= rank && rank <= MaxRank; }

    FIELDS_OF(BaseEventStepData, MinRank, MaxRank)
};

// The leaderboard that an event can have: its board, its look and its prizes. The remote configuration brings them by the
// event's id; the game's own stands in content/settings/DefaultLeaderboardModeData.json.
struct LeaderboardModeCollectionEventData
{
    std::string EventID; // in capitals or not
    std::string LeaderboardID;
    std::string EventIconKey;
    std::string StartingDialogKey;
    std::string EventDialogKey;
    std::string RewardClaimDialogKey;
    std::string InstructionDialogKey;
    std::vector<LeaderboardPrizeEventStepData> Rewards; // the first that holds a rank counts
    FIELDS(EventID, LeaderboardID, EventIconKey, StartingDialogKey, EventDialogKey, RewardClaimDialogKey,
           InstructionDialogKey, Rewards)

    bool RemoteConfigIsValid(EventRules& rules) const; // as for events
};

// How the player stands, on the device and on the server.
struct LeaderboardModeSaveData
{
    std::string FormattedLeaderboardID; // the board that was joined
    int Score = 0;
    bool Activated = false;             // joined, with the whole score
    bool DidClaimRewardsLocal = false;  // the player has seen his prize
    bool DidClaimRewardsRemote = false; // the board has ended for him, and he was paid
    std::string Version = "1.0.0";
    FIELDS(FormattedLeaderboardID, Score, Activated, DidClaimRewardsLocal, DidClaimRewardsRemote, Version)

    bool operator==(const LeaderboardModeSaveData& other) const
    {
        return FormattedLeaderboardID == other.FormattedLeaderboardID && Score == other.Score &&
               Activated == other.Activated && DidClaimRewardsLocal == other.DidClaimRewardsLocal &&
               DidClaimRewardsRemote == other.DidClaimRewardsRemote;
    }
};

struct LeaderboardModeRunningData
{
    LeaderboardModeCollectionEventData LeaderboardDefinition;
    LeaderboardModeSaveData SaveData;
    FIELDS(LeaderboardDefinition, SaveData)
};
}
SETTINGS_ASSET(Common::LeaderboardModeCollectionEventData)
