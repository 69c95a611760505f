/*
 * Turns a handful of reports into events for the "facebook" service; reports not overridden end in
 * the empty bodies of the base class. Each override picks an event name and its parameters, and
 * all go through Send, which holds the one check for initialization.
 */
#include "FacebookAnalyticsPlatform.h"

#include "FirstLaunch.h"
#include "game/common/platform/FacebookHandler.h"

REGISTER_COMPONENT(FacebookAnalyticsPlatform)

bool FacebookAnalyticsPlatform::IsFbInitialized()
{
    return FacebookHandler::IsInitialized();
}

void FacebookAnalyticsPlatform::Send(Words event, EventService::Parameters parameters)
{
    // An event that comes before Facebook is initialized is dropped, not kept for later.
    if (!IsFbInitialized())
        return;
    // The list was taken by value, so adding to it leaves the caller's untouched. Each event
    // counts as 1.
    parameters.emplace_back("_valueToSum", 1.0);
    EventService::Send("facebook", event, parameters);
}

void FacebookAnalyticsPlatform::SendLevelComplete(Words, int levelIndex)
{
    Send("level_complete", {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelLost(Words, int levelIndex)
{
    Send("level_lost", {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelStart(Words, int levelIndex, int)
{
    Send("level_start", {{"fb_level", levelIndex}});
}

void FacebookAnalyticsPlatform::SendLevelContinueDialogShown(Words, int levelIndex)
{
    // The dialog is reported as a content view, and fb_content_type tells it from other views.
    Send("fb_mobile_content_view", {{"fb_level", levelIndex}, {"fb_content_type", "continue_dialog"}});
}

void FacebookAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words)
{
    Send("promo_seen", {{"promo_id", PromoID}, {"event_id", EventID}, {"first_viewing", FirstView}});
}

void FacebookAnalyticsPlatform::SendFirstIapStoreVisit(Words)
{
    // The answer goes out as the text "True" or "False", unlike first_viewing above, which is
    // passed as a bool.
    Send("first_store_visit",
         {{"under_24_hours_since_launch", Common::FirstLaunch::WasWithinADay() ? "True" : "False"}});
}
