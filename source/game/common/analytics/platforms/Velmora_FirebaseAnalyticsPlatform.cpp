/*
 * Reports play to Firebase. Level and tutorial events pass through SendOfLevel, which puts the
 * shared level parameters in front of the event's own; the others go straight to FirebaseEvents,
 * which has helpers for currency, promos and store visits and a plain Send for the rest. No state
 * is kept between reports, so none depends on an earlier one.
 */
#include "Velmora_FirebaseAnalyticsPlatform.h"

#include "FirebaseEvents.h"

REGISTER_COMPONENT(Common::Velmora_FirebaseAnalyticsPlatform)

namespace Common
{
void Velmora_FirebaseAnalyticsPlatform::SendGenericAnalytic(Words AnalyticID, Words EventID)
{
    // AnalyticID becomes the event's name, not a parameter; only EventID travels as one.
    FirebaseEvents::Send(AnalyticID, {{"event_id", EventID}});
}

// Stage 2 of a tutorial in level 7 goes out as game_mode, level_number 7, level_index 7,
// tutorial_name, tutorial_stage 2. A key in `more` that is already set isn't replaced but appended
// again.
void Velmora_FirebaseAnalyticsPlatform::SendOfLevel(Words event, Words gameMode, int levelIndex,
                                                    const EventService::Parameters& more)
{
    Log::Info("levelIndex = {}", levelIndex);
    EventService::Parameters parameters;
    FirebaseEvents::AddParam(parameters, "game_mode", gameMode);
    FirebaseEvents::AddParam(parameters, LEVEL_NUMBER, levelIndex);
    FirebaseEvents::AddParam(parameters, "level_index", levelIndex);
    parameters.insert(parameters.end(), more.begin(), more.end());
    FirebaseEvents::Send(event, parameters);
}

void Velmora_FirebaseAnalyticsPlatform::SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName,
                                                              int tutorialStageIndex, bool starting)
{
    SendOfLevel(starting ? "tutorial_step_start" : "tutorial_step_complete", gameMode, levelIndex,
                {{"tutorial_name", tutorialName}, {"tutorial_stage", tutorialStageIndex}});
}

void Velmora_FirebaseAnalyticsPlatform::SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName)
{
    SendOfLevel("tutorial_complete", gameMode, levelIndex, {{"tutorial_name", tutorialName}});
}

void Velmora_FirebaseAnalyticsPlatform::SendLevelComplete(Words gameMode, int levelIndex)
{
    SendOfLevel("level_end", gameMode, levelIndex);
}

void Velmora_FirebaseAnalyticsPlatform::SendLevelStart(Words gameMode, int levelIndex, int)
{
    // The win streak isn't sent to Firebase; the "analytics" channel gets it.
    SendOfLevel("level_start", gameMode, levelIndex);
}

void Velmora_FirebaseAnalyticsPlatform::SendLevelContinue(Words gameMode, int levelIndex)
{
    SendOfLevel("level_continue", gameMode, levelIndex);
}

void Velmora_FirebaseAnalyticsPlatform::SendLevelExit(Words gameMode, int levelIndex)
{
    SendOfLevel("level_exit", gameMode, levelIndex);
}

void Velmora_FirebaseAnalyticsPlatform::SendEarnVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    // Only the currency and amount are sent; product, balance and source stay behind.
    FirebaseEvents::SendCurrency("earn_virtual_currency", currencyName, amount);
}

void Velmora_FirebaseAnalyticsPlatform::SendSpendVirtualCurrency(Words, Words currencyName, int amount, int, Words)
{
    FirebaseEvents::SendCurrency("spend_virtual_currency", currencyName, amount);
}

void Velmora_FirebaseAnalyticsPlatform::SendAbTestExecutionInfo(Words testName, Words testGroup)
{
    FirebaseEvents::Send("ab_level_execution", {{"test_name", testName}, {"test_group", testGroup}});
}

void Velmora_FirebaseAnalyticsPlatform::SendPromoEventSeen(Words PromoID, Words EventID, bool, Words Param)
{
    FirebaseEvents::SendPromoSeen(PromoID, EventID, Param);
}

void Velmora_FirebaseAnalyticsPlatform::SendFirstIapStoreVisit(Words ViewLocation)
{
    FirebaseEvents::SendStoreVisit(ViewLocation);
}

void Velmora_FirebaseAnalyticsPlatform::SendSweepstakesEntry(Words sweepstakes_id, Words user_info)
{
    // The id goes out as promo_id, the key that promo_seen uses, so sweepstakes and promos share
    // it.
    FirebaseEvents::Send("sweepstakes", {{"promo_id", sweepstakes_id}, {"user_info", user_info}});
}
}
