/*
 * Reports a small set of level, promotion and store events to Facebook. All of them pass through
 * Send, which drops an event while Facebook isn't initialized; nothing is queued, so early events
 * don't arrive later. The game mode isn't sent, and levels go out as numbers.
 */
#include "FacebookAnalyticsPlatform.h"

#include "FirstLaunch.h"
#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/account/FacebookHandler.h"

REGISTER_COMPONENT(FacebookAnalyticsPlatform)

using Common::AnalyticEvents;
using Common::AnalyticParams;

bool FacebookAnalyticsPlatform::IsFbInitialized()
{
    return FacebookHandler::IsInitialized();
}

void FacebookAnalyticsPlatform::Send(Words event, EventService::Parameters parameters)
{
    if (!IsFbInitialized())
        return;
    // Each event counts as 1, so a sum of this value is the number of events.
    parameters.emplace_back("_valueToSum", 1.0);
    EventService::Send("facebook", event, parameters);
}

void FacebookAnalyticsPlatform::SendLevelComplete(Words, int levelIndex)
{
    Send("level_complete", {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelLost(Words, int levelIndex)
{
    Send(AnalyticEvents::LEVEL_LOST, {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelStart(Words, int levelIndex, int)
{
    Send(AnalyticEvents::LEVEL_START, {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelContinueDialogShown(Words, int levelIndex)
{
    Send("fb_mobile_content_view", {{"fb_level", levelIndex}, {"fb_content_type", "continue_dialog"}});
}

void FacebookAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words)
{
    Send(AnalyticEvents::PROMO_SEEN,
         {{AnalyticParams::PROMO_ID, PromoID}, {AnalyticParams::EVENT_ID, EventID}, {"first_viewing", FirstView}});
}

void FacebookAnalyticsPlatform::SendFirstIapStoreVisit(Words)
{
    // A single event name with a text flag, "True" or "False"; the place of the visit isn't sent.
    Send(AnalyticEvents::FIRST_STORE_VISIT,
         {{"under_24_hours_since_launch", Common::FirstLaunch::WasWithinADay() ? "True" : "False"}});
}
