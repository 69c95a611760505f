#pragma once

#include "EventLeaderboardEntry.h"
#include "LeaderboardOrganizer.h"

#include "game/events/dialogs/BaseEventDialog.h"
#include "game/events/rewards/EventRewardIconDescriptionManager.h"

class ScrollView;
class Text;

namespace Common
{
// What the dialogs of an event's leaderboard have in common: its name, and its rows with the player's own in sight.
class BaseEventLeaderboardDialog : public BaseEventDialog
{
public:
    void ScrollToTopEntry();
    void ScrollToUserEntry();

protected:
    Ref<Text> _eventTitleText;
    Asset<Template> _leaderboardEntryPrefab;
    Ref<ScrollView> _leaderboardScrollRect;
    Ref<EventLeaderboardEntry> _userLeaderboardEntry; // below the list, for who isn't in sight there
    Ref<EventRewardIconDescription> _chestContents;   // above the chest that was tapped
    float _scrollTime = 0.8f;
    int _heightForMaxScrollSpeed = 2000; // shorter ways take less time

    // None when the event is gone; then the dialog goes too.
    LeaderboardOrganizer* SetUpLeaderboard();
    static LeaderboardInfo GetPlayerInfo(const EventLeaderboardMode& mode); // also when the board lacks him
    bool SetUpEntryList(const LeaderboardOrganizer& organizer);             // false without a board

private:
    EventRewardIconDescriptionManager _chestDescriptionsManager;
    std::vector<Ref<EventLeaderboardEntry>> _entries; // best first
    RoutineHandle _scrolling;
    Ref<Object> _openChest;

    EventLeaderboardEntry* FindOwnEntry() const; // in the list
    void FollowOwnRow() const;
    void ScrollTo(const EventLeaderboardEntry* entry);
    Routine ScrollToEntry(float target);
    void ToggleChest(const std::vector<EventRewardParameter>& rewards, const Object& chest);
    void OnScrollRectValueChanged();
    void OnChestClickAnalytic();

protected:
    FIELDS_OF(BaseEventDialog, _eventTitleText, _leaderboardEntryPrefab, _leaderboardScrollRect, _userLeaderboardEntry,
              _chestContents, _scrollTime, _heightForMaxScrollSpeed)
    OPERATIONS_OF(BaseEventDialog, ScrollToTopEntry, ScrollToUserEntry)
};
}
