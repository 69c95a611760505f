/*
 * Turns the game's analytics calls into named events for the attribution service, with numbers
 * written out as texts. Reports go through Send, which puts the player's ID in front of the
 * details, except for SendGenericAnalytic, which goes straight to the event service. Level starts,
 * continues, lost lives and running out of lives first pass SendLevelEvent, which gives them one
 * shared shape. Nothing is kept here between calls.
 */
#include "AppsFlyerAnalyticsPlatform.h"

#include "FirstLaunch.h"
#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/startup/ApplicationRuntime.h"

#include <fmt/format.h>

REGISTER_COMPONENT(AppsFlyerAnalyticsPlatform)

using Common::AnalyticEvents;
using Common::AnalyticParams;

namespace
{
const std::string SERVICE = "attribution";
}

void AppsFlyerAnalyticsPlatform::Send(Words event, EventService::Parameters parameters)
{
    // The list is the method's own copy, so the caller's stays untouched, and the ID comes before
    // the event's own details.
    parameters.insert(parameters.begin(), {"af_customer_user_id", ApplicationRuntime::GetPlayerID()});
    EventService::Send(SERVICE, event, parameters);
}

void AppsFlyerAnalyticsPlatform::SendLevelEvent(Words gameMode, int levelIndex, Words description)
{
    // The event name is the same for all that come here, and af_description tells them apart:
    // level 7 begun gives af_level "7" and af_description "BEGIN".
    Send("af_level_event",
         {{"af_level", std::to_string(levelIndex)}, {"af_description", description}, {"af_game_id", gameMode}});
}

void AppsFlyerAnalyticsPlatform::SendGenericAnalytic(Words AnalyticID, Words EventID)
{
    // Without Send the player's ID isn't added; the only detail is the event ID, and AnalyticID
    // serves as the event's name.
    EventService::Send(SERVICE, AnalyticID, {{AnalyticParams::EVENT_ID, EventID}});
}

void AppsFlyerAnalyticsPlatform::SendTutorialComplete(Words gameMode, int, Words tutorialName)
{
    Send("af_tutorial", {{"af_success", "Complete"}, {"af_game_id", gameMode}, {"af_description", tutorialName}});
}

void AppsFlyerAnalyticsPlatform::SendLevelComplete(Words gameMode, int levelIndex)
{
    Send("af_level_achieved",
         {{"af_level", std::to_string(levelIndex)}, {"af_description", "COMPLETE"}, {"af_game_id", gameMode}});
}

void AppsFlyerAnalyticsPlatform::SendLevelStart(Words gameMode, int levelIndex, int)
{
    SendLevelEvent(gameMode, levelIndex, "BEGIN");
}

void AppsFlyerAnalyticsPlatform::SendLevelContinue(Words gameMode, int levelIndex)
{
    SendLevelEvent(gameMode, levelIndex, "CONTINUE");
}

void AppsFlyerAnalyticsPlatform::SendInstall(Words, Words, Words, Words, Words, Words, Words, Words)
{
    // None of the install's details are passed on; only the player's ID goes along.
    Send("af_install");
}

void AppsFlyerAnalyticsPlatform::SendLaunch()
{
    Send("af_launch");
}

void AppsFlyerAnalyticsPlatform::SendSessionBegin()
{
    Send("af_app_session_begin");
}

void AppsFlyerAnalyticsPlatform::SendSessionEnd(double time)
{
    // fmt writes the shortest text that reads back as the same number, so 12.5 goes out as "12.5",
    // where std::to_string would give "12.500000".
    Send("af_app_session_end", {{"af_duration", fmt::format("{}", time)}});
}

void AppsFlyerAnalyticsPlatform::SendLocationSwitch(Words newLocationName, int newLocationIndex)
{
    Send("af_hub_event", {{"af_content_id", std::to_string(newLocationIndex)}, {"af_description", newLocationName}});
}

void AppsFlyerAnalyticsPlatform::SendMoneyPurchaseSuccess(Words, Words product, int quantity, float localizedPrice,
                                                          Words currencyCode, Words transationID)
{
    // The price is sent as given and not multiplied by the quantity: 3 at 4.99 gives af_revenue
    // "4.99" and af_quantity "3". The source is dropped.
    Send("af_purchase", {{"af_currency", currencyCode},
                         {"af_revenue", fmt::format("{}", localizedPrice)},
                         {"af_quantity", std::to_string(quantity)},
                         {"af_content_type", "IAP"},
                         {"af_content_id", product},
                         {"af_receipt_id", transationID}});
}

void AppsFlyerAnalyticsPlatform::SendMoneyPurchaseFailed(Words product, int quantity, float localizedPrice,
                                                         Words currencyCode, Words reason)
{
    Send("af_cancel_purchase", {{"af_currency", currencyCode},
                                {"af_revenue", fmt::format("{}", localizedPrice)},
                                {"af_quantity", std::to_string(quantity)},
                                {"af_content_type", "IAP"},
                                {"af_content_id", product},
                                {"af_reason", reason}});
}

void AppsFlyerAnalyticsPlatform::SendOutOfLives(Words gameMode, int levelIndex)
{
    SendLevelEvent(gameMode, levelIndex, "OUT_OF_LIVES");
}

void AppsFlyerAnalyticsPlatform::SendLifeLost(Words gameMode, int levelIndex, int)
{
    SendLevelEvent(gameMode, levelIndex, "LIFE_LOST");
}

void AppsFlyerAnalyticsPlatform::SendAbTestExecutionInfo(Words testName, Words testGroup)
{
    Send("af_ab_level_execution", {{"af_description", testName}, {"af_testgroup", testGroup}});
}

void AppsFlyerAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool, Words)
{
    Send("viewPromo", {{AnalyticParams::PROMO_ID, PromoID}, {AnalyticParams::EVENT_ID, EventID}});
}

void AppsFlyerAnalyticsPlatform::SendFirstIapStoreVisit(Words ViewLocation)
{
    // FirstLaunch picks one of two event names, so the timing of the visit is told by the name and
    // not by a parameter.
    Send(Common::FirstLaunch::WasWithinADay() ? "first_store_visit_within_24_hours_of_install"
                                              : AnalyticEvents::FIRST_STORE_VISIT,
         {{"view_location", ViewLocation}});
}
