/*
 * Sends the game's events to EventService under "analytics". The overrides name the event and list
 * its parameters; all of them, and SendGenericAnalytic too, end in SendAnalyticData, so that is
 * the one place to change how these reports leave. The class keeps no state of its own.
 */
#include "PravixAnalyticsPlatform.h"

#include "FirstLaunch.h"

#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"

REGISTER_COMPONENT(PravixAnalyticsPlatform)

using Common::AnalyticEvents;
using Common::AnalyticParams;

void PravixAnalyticsPlatform::SendAnalyticData(Words AnalyticID, const EventService::Parameters& Data, bool)
{
    EventService::Send("analytics", AnalyticID, Data);
}

void PravixAnalyticsPlatform::SendGenericAnalytic(Words AnalyticID, Words EventID)
{
    SendAnalyticData(AnalyticID, {{AnalyticParams::EVENT_ID, EventID}});
}

void PravixAnalyticsPlatform::SendLevelComplete(Words gameMode, int levelIndex)
{
    SendAnalyticData(AnalyticEvents::LEVEL_END,
                     {{AnalyticParams::GAME_MODE, gameMode}, {AnalyticParams::LEVEL_INDEX, levelIndex}});
}

void PravixAnalyticsPlatform::SendLevelLost(Words gameMode, int levelIndex)
{
    SendAnalyticData(AnalyticEvents::LEVEL_LOST,
                     {{AnalyticParams::GAME_MODE, gameMode}, {AnalyticParams::LEVEL_INDEX, levelIndex}});
}

// The win streak goes out with the start alone; the events for the end, the loss and the continue
// dialog carry just mode and index.
void PravixAnalyticsPlatform::SendLevelStart(Words gameMode, int levelIndex, int winStreak)
{
    SendAnalyticData(AnalyticEvents::LEVEL_START, {{AnalyticParams::GAME_MODE, gameMode},
                                                   {AnalyticParams::LEVEL_INDEX, levelIndex},
                                                   {AnalyticParams::WIN_STREAK, winStreak}});
}

void PravixAnalyticsPlatform::SendLevelContinueDialogShown(Words gameMode, int levelIndex)
{
    SendAnalyticData(AnalyticEvents::LEVEL_CONTINUE_DIALOG_SHOWN,
                     {{AnalyticParams::GAME_MODE, gameMode}, {AnalyticParams::LEVEL_INDEX, levelIndex}});
}

// Neither the first-view flag nor the extra words are sent, so a first and a repeated view give
// the same event.
void PravixAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool, Words)
{
    SendAnalyticData("viewPromo", {{AnalyticParams::PROMO_ID, PromoID}, {AnalyticParams::EVENT_ID, EventID}});
}

void PravixAnalyticsPlatform::SendFirstIapStoreVisit(Words ViewLocation)
{
    // One visit makes one event: five hours after the first launch it has the name for 24 hours;
    // after thirty hours, or with no known launch date, it is FIRST_STORE_VISIT. Whether the visit
    // is the first is for the caller to know.
    SendAnalyticData(Common::FirstLaunch::WasWithinADay() ? "first_store_visit_within_24_hours_of_install"
                                                          : AnalyticEvents::FIRST_STORE_VISIT,
                     {{AnalyticParams::DATA, ViewLocation}});
}

void PravixAnalyticsPlatform::SendNakamaReport(Words message, Words additionalData)
{
    SendAnalyticData(AnalyticEvents::NAKAMA_REPORT,
                     {{AnalyticParams::MESSAGE, message}, {AnalyticParams::DATA, additionalData}});
}

// The sweepstakes go under PROMO_ID, the same key that promos use.
void PravixAnalyticsPlatform::SendSweepstakesEntry(Words sweepstakes_id, Words user_info)
{
    SendAnalyticData(AnalyticEvents::SWEEPSTAKES,
                     {{AnalyticParams::PROMO_ID, sweepstakes_id}, {AnalyticParams::USER_INFO, user_info}});
}

void PravixAnalyticsPlatform::SendRAFRewardedEvent(Words referrerId)
{
    SendAnalyticData(AnalyticEvents::RAF_REWARDED, {{"Referrer ID", referrerId}, {"RAF Edition", 0}});
}
