#pragma once

#include "LeaderboardModeData.h"

#include "game/common/cloud/ILeaderboardService.h"
#include "game/common/json/Legible.h"

#include <memory>

namespace Common
{
class BaseEventIcon;
class BaseEventOrganizer;
class CloudServiceHandler;

// The leaderboard of an event. It counts the player's score on the device, brings it to the board whenever the server can
// be reached, and pays the prize for his rank in the end: once, however often the way to the server breaks.
class EventLeaderboardMode : public Referable
{
public:
    static inline const std::string DEFAULT_LEADERBOARD_ID = "LeaderboardMode_Default";

    // The only owner of one made with new. As soon as another one takes its place, perhaps with another player's record,
    // what still runs in it changes nothing any more.
    static std::shared_ptr<EventLeaderboardMode> Own(EventLeaderboardMode* mode);

    // False when there is no such leaderboard, or no server at all.
    bool Load(BaseEventOrganizer& organizer, const std::string& leaderboardEventId, bool autoJoin);

    const std::string& GetLeaderboardID() const { return _running.SaveData.FormattedLeaderboardID; }
    bool IsPaid() const { return _running.SaveData.DidClaimRewardsRemote; }
    bool IsCompleted() const
    {
        return _running.SaveData.DidClaimRewardsLocal && _running.SaveData.DidClaimRewardsRemote;
    }
    int GetTotalScore() const { return _running.SaveData.Score; }
    const std::string& GetStartingDialogKey() const { return GetDefinition().StartingDialogKey; }
    const std::string& GetEventDialogKey() const { return GetDefinition().EventDialogKey; }
    const std::string& GetRewardClaimDialogKey() const { return GetDefinition().RewardClaimDialogKey; }
    const std::string& GetInstructionsDialogKey() const { return GetDefinition().InstructionDialogKey; }

    // The board, as it was read last; none when the last request failed.
    const std::optional<FullLeaderboardData>& BoardData() const { return _boardData; }
    const LeaderboardInfo* GetUserInfo(const std::string& userId) const;
    const LeaderboardInfo* GetOwnInfo() const { return GetUserInfo(_userId); }

    // Prizes; -1 or none for a rank without one.
    int GetRewardTier(int rank) const;
    const LeaderboardPrizeEventStepData* GetRankPrizeStep(int rank) const;
    const EventRewardParameter* GetTopPrizeChaseRewardParameter() const;
    std::vector<EventRewardParameter> TakeRewardsForPresentation() { return std::exchange(_prizes, {}); }

    Task<> Activate(); // joins the board with the whole score
    Task<> UpdateEventProgress(int lastGameProgressForGoal, bool postToLeaderboard);
    Task<> PopulateEventAsync(); // reads the board once
    Task<> UpdateLeaderboardData();
    // Pays the prize. False when the server can't be reached: then the player may try again.
    Task<bool> ClaimRewards(std::string source, std::string subsource);
    void AcceptRewards();
    void CompleteEvent() const { DeleteData(GetDataKey()); }
    static void DeleteData(const std::string& dataKey);

    // What the player sees.
    BaseEventIcon* CreateIcon(IconLocation iconLocation, int preferredIconSlot) const;
    void ShowResults() const; // when it is their turn
    bool HasToBeExplained() const;
    void DoTransition(); // explains that from now on the event is played on the board

    // Its record among the player's events.
    static std::string GetDataKey(const std::string& leaderboardEventId);
    std::string GetDataKey() const { return GetDataKey(_leaderboardEventId); }
    static std::string GetSaveData(const std::string& dataKey); // "" when there is none
    static bool IsSameSaveData(const std::string& one, const std::string& other);
    static Legible GetLegible(const std::string& json);
    bool UpdateSaveData(const std::string& json); // false when it can't be read
    void Save() const;

protected:
    virtual std::string MakeLeaderboardID(const std::string& base) const { return base; }

private:
    Ref<BaseEventOrganizer> _organizer;
    Ref<CloudServiceHandler> _cloudServiceHandler;
    bool _autoJoin = true;
    std::string _leaderboardEventId;
    LeaderboardModeRunningData _running;

    std::string _userId; // on the board
    std::optional<FullLeaderboardData> _boardData;
    std::optional<std::int64_t> _postedScore; // what the board surely has
    bool _didInitialSetUp = false;
    bool _isPosting = false;
    bool _doingClaim = false;
    std::vector<EventRewardParameter> _prizes;

    const LeaderboardModeCollectionEventData& GetDefinition() const { return _running.LeaderboardDefinition; }
    bool LoadDefinition();
    static Legible ReadRunningData(const std::string& dataKey, LeaderboardModeRunningData& running);

    void TakeBoard(std::optional<FullLeaderboardData> board);
    Task<bool> Post();
    void Pay(int rank, const std::string& source, const std::string& subsource);
    void ShowStartingDialog();
    void Queue(const std::string& dialogKey, bool canForceOpen) const;
};

// Players who are far play among themselves.
class LevelFormattedEventLeaderboardMode : public EventLeaderboardMode
{
protected:
    std::string MakeLeaderboardID(const std::string& base) const override;
};
}
