/*
 * Runs an event that is a race from the start: it registers the kind at start-up, picks the mode
 * that fits the event's type and passes on the points of a win streak.
 */
#include "LeaderboardEventOrganizer.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/events/EventKinds.h"

namespace Common
{
namespace
{
AT_START(
    EventKinds::Add<LeaderboardEventDataScriptableObject, LeaderboardEventOrganizer>(EventKinds::Origin::GameOnly));
}

std::shared_ptr<EventLeaderboardMode> LeaderboardEventOrganizer::MakeLeaderboardMode() const
{
    // A LEVEL race gets the mode that makes its own board id; the other types use the base id as
    // it stands.
    return EventLeaderboardMode::Own(_eventData->ModeType() == LeaderboardEventType::LEVEL
                                         ? new LevelFormattedEventLeaderboardMode
                                         : new EventLeaderboardMode);
}

std::optional<EventGoalSubTypePair> LeaderboardEventOrganizer::GetCollectedGoal() const
{
    return EventGoalSubTypePair{NameOf(DefaultEventGoalTypes::CompleteLevels), ""};
}

bool LeaderboardEventOrganizer::UpdateEventProgress_Automatic(EventLastGameProgressData* lastGameProgressData)
{
    const bool counts = _eventData->ModeType() == LeaderboardEventType::WIN_STREAK && ProgressionHandler::Exists();
    // Streaks of 1, 2 and 3 pass on 1, 2 and 3, six in all. A streak of 0 ends below, with nothing
    // posted.
    const int gain = lastGameProgressData && counts ? ProgressionHandler::Instance()->GetTotalWinStreak() : 0;
    if (!HasLeaderboardMode() || gain <= 0)
        return false;
    // The task isn't awaited, so the game doesn't wait for the server.
    LeaderboardMode()->UpdateEventProgress(gain, true);
    _hasProgressToUpdate = true;
    return false;
}

// Without its board there is nothing to show.
void LeaderboardEventOrganizer::PopulateEvent()
{
    if (HasLeaderboardMode())
        LeaderboardOrganizer::PopulateEvent();
}
}
