#pragma once

#include "EventLeaderboardMode.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
// Leads an event that may have a leaderboard. While the player climbs that one, levels only raise his score. After the
// event's end his results wait for him until he has taken his prize, however long the server can't be reached.
class LeaderboardOrganizer : public BaseEventOrganizer
{
public:
    EventLeaderboardMode* LeaderboardMode() const { return _leaderboardMode.get(); }
    bool HasLeaderboardMode() const { return _leaderboardMode != nullptr; }
    virtual bool IsInLeaderboardMode() const = 0; // it is what the player plays for now

    // The organizer of this event, if it has a leaderboard.
    static LeaderboardOrganizer* Find(const std::string& eventID);

    void OpenResults(); // the player asks for them

    std::string GetSecondDataKey() const override
    {
        return EventLeaderboardMode::GetDataKey(GetLeaderboardModeEventId());
    }
    std::string GetSecondData() const override { return EventLeaderboardMode::GetSaveData(GetSecondDataKey()); }
    bool IsSameProgress(const std::string& dataKey, const std::string& one, const std::string& other) const override;
    Legible GetLegible(const std::string& dataKey, const std::string& jsonData) const override;

    bool IsCompleted() const override;
    bool FinishesEndingAutomatically() const override;
    bool IsOrganizerValid() const override;
    void PopulateEvent() override;
    bool UpdateEventProgress_Manual() override;
    void UpdateRunningEvent() override;
    void IconUpdateDone() override;
    void ForgetPresentation() override;
    std::vector<EventRewardParameter> GetRewardsForPresentation() override;
    void AcceptEventRewards() override;
    void ExpireEvent() override;
    void FinishEndingEvent() override;
    void CleanEvent() override;

protected:
    virtual std::string GetLeaderboardModeEventId() const { return BaseEventData().LeaderboardModeEventId(); } // or ""
    virtual std::shared_ptr<EventLeaderboardMode> MakeLeaderboardMode() const = 0;

    void SetUpStatePrerequisites() override;
    void SetUpStateDependencies() override;
    void ReloadSaveDataInternal(const std::string& dataKey, const std::string& jsonData) override;
    void CompleteEventInternal() override;
    Task<> PopulateLeaderboard();

private:
    std::shared_ptr<EventLeaderboardMode> _leaderboardMode;
    double _nextConnectionCheck = 0;
    bool _isClaiming = false;

    void LoadLeaderboardMode();
    void OfferResults();
    Task<> ClaimPrize();
};
}
