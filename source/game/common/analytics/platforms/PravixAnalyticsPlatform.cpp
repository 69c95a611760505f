/*
 * Sends the game's reports to EventService under the "analytics" channel. Each report picks an
 * event name and parameter keys and hands them to SendAnalyticData, which alone calls
 * EventService. Names and keys are set here apart from the Firebase ones and partly differ, so a
 * change on one side doesn't reach the other.
 */
#include "PravixAnalyticsPlatform.h"

#include "FirstLaunch.h"

REGISTER_COMPONENT(PravixAnalyticsPlatform)

void PravixAnalyticsPlatform::SendAnalyticData(Words AnalyticID, const EventService::Parameters& Data, bool)
{
    EventService::Send("analytics", AnalyticID, Data);
}

void PravixAnalyticsPlatform::SendGenericAnalytic(Words AnalyticID, Words EventID)
{
    SendAnalyticData(AnalyticID, {{"event_id", EventID}});
}

void PravixAnalyticsPlatform::SendLevelComplete(Words gameMode, int levelIndex)
{
    SendAnalyticData("level_end", {{"game_mode", gameMode}, {"level_index", levelIndex}});
}

void PravixAnalyticsPlatform::SendLevelLost(Words gameMode, int levelIndex)
{
    SendAnalyticData("level_lost", {{"game_mode", gameMode}, {"level_index", levelIndex}});
}

void PravixAnalyticsPlatform::SendLevelStart(Words gameMode, int levelIndex, int winStreak)
{
    SendAnalyticData("level_start", {{"game_mode", gameMode}, {"level_index", levelIndex}, {"win_streak", winStreak}});
}

void PravixAnalyticsPlatform::SendLevelContinueDialogShown(Words gameMode, int levelIndex)
{
    // Showing the continue dialog is reported as level_failed; SendLevelLost sends level_lost, so
    // the two can be counted apart.
    SendAnalyticData("level_failed", {{"game_mode", gameMode}, {"level_index", levelIndex}});
}

void PravixAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool, Words)
{
    // Only the two ids go out: the flag and the last text are dropped, while Firebase gets that
    // text as "data".
    SendAnalyticData("viewPromo", {{"promo_id", PromoID}, {"event_id", EventID}});
}

void PravixAnalyticsPlatform::SendFirstIapStoreVisit(Words ViewLocation)
{
    // Firebase gets the shorter ending 24h_install, so a query over both channels needs both
    // names.
    SendAnalyticData(Common::FirstLaunch::WasWithinADay() ? "first_store_visit_within_24_hours_of_install"
                                                          : "first_store_visit",
                     {{"data", ViewLocation}});
}

void PravixAnalyticsPlatform::SendNakamaReport(Words message, Words additionalData)
{
    SendAnalyticData("nakama_report", {{"message", message}, {"data", additionalData}});
}

void PravixAnalyticsPlatform::SendSweepstakesEntry(Words sweepstakes_id, Words user_info)
{
    // The sweepstakes id travels under promo_id, the key that viewPromo uses too.
    SendAnalyticData("sweepstakes", {{"promo_id", sweepstakes_id}, {"user_info", user_info}});
}

void PravixAnalyticsPlatform::SendRAFRewardedEvent(Words referrerId)
{
    SendAnalyticData("refer_a_friend_rewarded", {{"Referrer ID", referrerId}, {"RAF Edition", 0}});
}
