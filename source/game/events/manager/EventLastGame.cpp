/*
 * Carries one level's result from play to the menu in a single record in the preferences. Prepare
 * stamps it with the start time, Save adds what was collected, and ActivateEvents hands it to the
 * expired and then the running events, sets up their icons and deletes it. Save needs the record
 * from Prepare and does nothing without it, because the start time decides which events take the
 * level. After a win a copy stays in _shown, which outlives the stored record.
 */
#include "EventLastGame.h"

#include "EventDialogFactory.h"
#include "EventManager.h"
#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/time/PastMoment.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/EventDates.h"

namespace Common
{
namespace
{
std::optional<EventLastGameProgressData> Read()
{
    EventLastGameProgressData record;
    const std::string stored = Preferences::GetText(EventManager::LAST_GAME_EVENT_PROGRESS);
    if (stored.empty() || !Json::Read(stored, record))
        return std::nullopt;
    if (!EventDates::FromStored(record.LevelStartTimeUTC))
    {
        record.LevelStartTimeUTC = EventDates::ToStored({}); // so early that every event takes it
        Log::Warning("{} Updated LevelStartTimeUTC: {}", EventManagerTag, record.LevelStartTimeUTC);
    }
    PastMoment::PutRight(record.LevelStartTimeUTC, EventDates::ToStored(EventDates::Now()));
    return record;
}

void Write(const EventLastGameProgressData& record)
{
    Preferences::SetText(EventManager::LAST_GAME_EVENT_PROGRESS, Json::Write(record));
}

// The start of the level counts, not its end, which is why expired events are asked too. If an
// event ends at 12:00, a level begun at 11:58 and won at 12:03 still counts for it, and one begun
// at 12:01 doesn't.
bool TakesLevel(const BaseEventOrganizer& organizer, const EventLastGameProgressData& level, const std::string& mode)
{
    return !organizer.BaseEventData().IsDormant() &&
           (organizer.CanUpdateGameEventProgress(mode) || organizer.CanUpdateGameEventProgress("Meta")) &&
           level.GetLevelStartTimeFormatted() <= organizer.EndTime();
}

void BringLevel(const EventOrganizers& organizers)
{
    const std::optional<EventLastGameProgressData> level = Read();
    const std::string mode = ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLastGameMode() : "";
    for (const EventOrganizer& organizer : organizers)
        if (level && !level->LastGameProgress.empty() && TakesLevel(*organizer, *level, mode))
        {
            // A copy for each organizer, since it gets a pointer it can write through; what one
            // event uses up mustn't be missing for the next.
            EventLastGameProgressData own = level->DeepCopy();
            organizer->UpdateEventProgress_Automatic(&own);
        }
    // Also what an earlier visit has left unpaid.
    for (const EventOrganizer& organizer : organizers)
        if (organizer->HasRewardsToClaim() && organizer->BaseEventInstance().AutomaticallyGiveRewards())
            organizer->ForceProgressUpdate();
}

void BringProgressMadeElsewhere(const EventOrganizers& organizers)
{
    for (const EventOrganizer& organizer : organizers)
        if (organizer->CanUpdateMetaEventProgress() && !organizer->BaseEventData().IsDormant())
        {
            organizer->FlagHasIdleRewardsToGive();
            organizer->UpdateEventProgress_Automatic(nullptr);
        }
}

void SetUpIcons(const EventLists& lists)
{
    // Expired events that finish by themselves are not populated.
    for (const EventOrganizer& organizer : lists.Expired)
    {
        organizer->ForgetPresentation();
        if (!organizer->FinishesEndingAutomatically())
            organizer->PopulateEvent();
    }
    for (const EventOrganizer& organizer : lists.Running)
    {
        organizer->PopulateEvent();
        organizer->ResetRunningEventState();
    }
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
}
}

void EventLastGame::Prepare()
{
    // Replaces the record of the level before. Its progress is empty, so a level that is never
    // saved brings nothing: BringLevel skips such a record and only pays what is still owed.
    Write({EventDates::ToStored(EventDates::Now()), {}});
    ForgetShown();
}

void EventLastGame::Save(const std::vector<EventGoalSubTypePair>& goals, const std::string& levelDifficulty,
                         bool isDouble)
{
    std::optional<EventLastGameProgressData> level = Read();
    if (!level || !InGameStats::Instance)
        return;
    // Saving twice replaces the counts instead of adding to them; the start time stays. Goals with
    // a count of 0 get no entry.
    level->LastGameProgress.clear();
    for (const EventGoalSubTypePair& goal : goals)
        if (const int count = InGameStats::Instance->StatsCache.Get(goal.EventGoal, 0); count > 0)
            level->LastGameProgress.push_back({goal, 0, count, levelDifficulty, isDouble});
    Write(*level);
}

void EventLastGame::Delete()
{
    ForgetShown();
    Preferences::Delete(EventManager::LAST_GAME_EVENT_PROGRESS);
}

void EventLastGame::ActivateEvents(const EventLists& lists)
{
    const bool wasWon = ProgressionHandler::Exists() && ProgressionHandler::Instance()->WasGameWon();
    BringProgressMadeElsewhere(lists.Running);
    const auto bringLevel = [&]
    {
        BringLevel(lists.Expired);
        BringLevel(lists.Running);
    };
    if (!wasWon)
        bringLevel();
    SetUpIcons(lists);
    if (wasWon) // the icons stand by now, so that they can show it
    {
        bringLevel();
        // Read afresh from the preferences, so it has the full counts whatever the organizers did
        // to their copies.
        _shown = Read();
    }
    // Only now, as each BringLevel reads the record anew. If it stayed, the next visit to the menu
    // would bring the same level again.
    Preferences::Delete(EventManager::LAST_GAME_EVENT_PROGRESS);
}
}
