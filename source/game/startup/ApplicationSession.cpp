// What the runtime does beyond the start: the player's id, the session, notifications, store reviews.

#include "ApplicationRuntime.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "services/Device.h"
#include "services/Notifications.h"
#include "services/StoreReview.h"

#include <algorithm>

using Common::AnalyticsManager;

namespace
{
// This title heads the lives messages and tomorrow's invitation; the event messages bring titles
// of their own.
const std::string MusicIsOn = "The music is on!";
const std::string SingleLifeRefillNotification = "One life is restored! ❤️ Let’s rock! 🔥";
const std::string AllLifeRefillNotification = "Your Lives are all filled! ❤❤❤❤❤\nEnjoy Velmora Tales now! 🔥";
// The smallest distance in three checks: from now to full lives, from full lives to the event's
// reminder, and from that reminder to the party.
const TimeSpan HalfAnHour = TimeSpan::FromMinutes(30);

// The organizer with the earliest end decides. An empty list gives no value, because min_element
// then returns the end, which must not be dereferenced.
std::optional<DateTime> GetFirstEnd(const Common::EventOrganizers& events)
{
    const auto endOf = [](const auto& event) { return event->EndTime(); };
    const auto first = std::ranges::min_element(events, {}, endOf);
    return first == events.end() ? std::nullopt : std::optional(endOf(*first));
}

// Takes the first match in the list's order, not the earliest start. The id is lowered before the
// search, so "Summer_PoolParty_2" matches as well as "poolparty".
std::optional<DateTime> GetStartOfPoolParty(const Common::EventOrganizers& events)
{
    const auto party =
        std::ranges::find_if(events, [](const auto& event)
                             { return Utilities::ToLower(event->EventID()).find("poolparty") != std::string::npos; });
    return party == events.end() ? std::nullopt : std::optional((*party)->StartTime());
}
}

// The id is made once, as the upper-case MD5 hash of the device's id, and from then on read from
// the preferences. It therefore stays the same even if the device later reports another id, and
// changing the recipe affects new players only.
std::string ApplicationRuntime::GetPlayerID()
{
    std::string id = Preferences::GetText(PLAYER_UDID_KEY);
    if (!id.empty())
        return id;
    id = Utilities::ToUpper(Utilities::CalculateMD5Hash(Device::GetId()));
    Preferences::SetText(PLAYER_UDID_KEY, id);
    // Saved at once, so that the next start finds the id that this one has already handed out.
    Preferences::Save();
    return id;
}

// A stored 0 marks the first launch, which reports an install before the launch itself; later
// launches report the launch alone. The date and the flag are written even without analytics, so
// an install missed that way is not sent later.
void ApplicationRuntime::HandleLaunchDetection()
{
    AnalyticsManager* analytics = AnalyticsManager::Instance;
    if (Preferences::GetInteger(ALREADY_INSTALLED_KEY) == 0)
    {
        if (analytics)
            analytics->SendInstall("Organic", "", "", "", "", "", "", "");
        Preferences::SetText("FIRST_LAUNCH_DATE", Clock::GetUtcNow().ToText());
    }
    Preferences::SetInteger(ALREADY_INSTALLED_KEY, 1);
    if (analytics)
        analytics->SendLaunch();
}

void ApplicationRuntime::Update()
{
    SessionTime += Clock::GetFrameTime();
}

// Leaving schedules the notifications and reports the time played; coming back starts a new count
// and clears what was scheduled. While SessionBegins is still set, gaining the focus sends no
// session begin.
void ApplicationRuntime::OnFocusChanged(bool hasFocus)
{
    AnalyticsManager* analytics = AnalyticsManager::Instance;
    if (!hasFocus)
    {
        ScheduleLocalPush();
        if (analytics)
            analytics->SendSessionEnd(SessionTime);
        return;
    }
    if (!SessionBegins && analytics)
        analytics->SendSessionBegin();
    // Update adds each frame's time to this, so without the reset the next session end would count
    // the earlier sessions again.
    SessionTime = 0;
    // The messages left at the last departure are out of date once the player is back, and would
    // pile up with those of the next departure.
    if (NotificationsCanBeUsed)
        Notifications::CancelAll();
}

// The player is told when lives are back, once for the first and once for all, unless the two come close together; of an
// event that ends or begins; and is invited back a day later, unless that event has just called.
void ApplicationRuntime::ScheduleLocalPush()
{
    const DateTime now = Clock::GetUtcNow();
    const DateTime tomorrow = now + TimeSpan::FromDays(1);
    // Without a progression handler the lives count as full now, so the event checks below measure
    // from this moment.
    DateTime livesFull = now;
    if (Common::ProgressionHandler::Exists())
    {
        const Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        const DateTime nextLife = now + player.GetLivesRegenerationTimeRemaining();
        livesFull = player.GetLivesRegenerationEndTime();
        // With the next life in 20 minutes and full lives in 80, 80 is more than 25 and this
        // message goes out; 80 less 30 is still ahead of now, so the one for full lives follows.
        // With no life left to wait for, nextLife equals now and nothing is sent.
        if (nextLife > now && livesFull > nextLife + TimeSpan::FromMinutes(5))
            SendNotification(MusicIsOn, SingleLifeRefillNotification, nextLife, 1);
        if (livesFull - HalfAnHour > now)
            SendNotification(MusicIsOn, AllLifeRefillNotification, livesFull, 1);
    }
    if (ScheduleEventPush(now, livesFull))
        SendNotification(MusicIsOn, "Come rock out with us for a while!", tomorrow, 1);
}

// Answers whether there is still room for tomorrow's invitation.
bool ApplicationRuntime::ScheduleEventPush(DateTime now, DateTime livesFull)
{
    const Common::EventManager* events = Common::EventManager::Instance;
    // Without an event manager no reminder can be sent, so the invitation keeps its place.
    if (!events)
        return true;
    bool hasRoom = true;
    // Stays at now when no event is running; the party then only has to be half an hour away.
    DateTime reminder = now;
    if (const std::optional<DateTime> end = GetFirstEnd(events->RunningEventOrganizers()))
    {
        // An event ending in 5 hours is announced in 4. If the lives are full in 1 hour, 4 is past
        // 1.5 and the reminder goes out; if they fill up in 3 hours and 45 minutes, it is dropped.
        reminder = *end - TimeSpan::FromHours(1);
        if (reminder >= livesFull + HalfAnHour)
        {
            SendNotification("Come and Play!", "You have an event ending soon!", reminder, 1);
            // The invitation comes in 24 hours. A reminder in 4 hours gives -20 and rules it out;
            // one in 40 hours gives 16, more than 6, and leaves room for both.
            hasRoom = (reminder - (now + TimeSpan::FromDays(1))).Hours() > 6;
        }
    }
    const std::optional<DateTime> party = GetStartOfPoolParty(events->PendingEventOrganizers());
    // With the reminder in 4 hours, a party in 4 hours and 15 minutes goes unannounced, while one
    // in 5 hours is told. This message leaves hasRoom as it is, so the invitation may still
    // follow.
    if (party && *party >= reminder + HalfAnHour)
        SendNotification("Come have a splash!", "The Pool Party event is starting!", *party, 1);
    return hasRoom;
}

void ApplicationRuntime::SendNotification(const std::string& title, const std::string& body, DateTime deliveryTime,
                                          int badgeNumber)
{
    // Both the runtime's own switch and the player's setting must allow it. Otherwise the message
    // is dropped, not kept for later.
    if (NotificationsCanBeUsed && NotificationsEnabled())
        Notifications::Schedule({title, body, deliveryTime, badgeNumber});
}

bool ApplicationRuntime::NotificationsEnabled()
{
    // The default of 1 means that a player who has never chosen gets notifications.
    return Preferences::GetInteger(NOTIFICATIONS_ENABLED_KEY, 1) > 0;
}

// Switching off also withdraws what is already scheduled. Switching on schedules nothing by
// itself; that happens when the game next loses the focus.
void ApplicationRuntime::SetNotificationsEnableState(bool Enabled)
{
    Preferences::SetInteger(NOTIFICATIONS_ENABLED_KEY, Enabled);
    Preferences::Save();
    if (!Enabled)
        CancelAllNotifications();
}

void ApplicationRuntime::CancelAllNotifications()
{
    Notifications::CancelAll();
}

// Being static, it has to find the running object by its name, because the routine needs an
// instance to run on. Renaming that object would end every request here with a log line.
void ApplicationRuntime::RequestApplicationStoreReview()
{
    const Object* program = World::Find("ApplicationRuntime");
    if (!program)
        return Log::Info("Review Error: Cannot find main program");
    ApplicationRuntime* runtime = program->Get<ApplicationRuntime>();
    if (!runtime)
        return Log::Info("Review Error: Cannot find main script");
    runtime->StartRoutine(runtime->GooglePlayReviewRoutine());
}

// The review takes two steps, and the second runs only if the first succeeds. A failure is logged
// and ends the routine; the caller learns nothing of it.
Routine ApplicationRuntime::GooglePlayReviewRoutine()
{
    const Verdict flow = co_await StoreReview::Request();
    if (!flow)
    {
        Log::Info("Review Error(Flow): {}", flow.Code);
        co_return;
    }
    const Verdict operation = co_await StoreReview::Launch();
    if (!operation)
        Log::Info("Review Error(Operation): {}", operation.Code);
}
