/*
 * Supplies what FirebaseReports leaves open: how this title describes a level. The inherited
 * methods choose an event and call SendOfLevel, which puts mode and level before their extras and
 * sends the whole list; the generic, A/B test and sweepstakes events skip that step and go to
 * FirebaseEvents directly.
 */
#include "Velmora_FirebaseAnalyticsPlatform.h"

#include "FirebaseEvents.h"

#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"

REGISTER_COMPONENT(Common::Velmora_FirebaseAnalyticsPlatform)

namespace Common
{
void Velmora_FirebaseAnalyticsPlatform::SendGenericAnalytic(Words AnalyticID, Words EventID)
{
    FirebaseEvents::Send(AnalyticID, {{AnalyticParams::EVENT_ID, EventID}});
}

void Velmora_FirebaseAnalyticsPlatform::SendOfLevel(Words event, Words gameMode, int levelIndex,
                                                    const EventService::Parameters& more)
{
    Log::Info("levelIndex = {}", levelIndex);
    EventService::Parameters parameters;
    FirebaseEvents::AddParam(parameters, AnalyticParams::GAME_MODE, gameMode);
    FirebaseEvents::AddParam(parameters, LEVEL_NUMBER, levelIndex);
    // The same index goes under two keys: 7 is handed over as 7 for both, with no 1 added for the
    // number.
    FirebaseEvents::AddParam(parameters, AnalyticParams::LEVEL_INDEX, levelIndex);
    // Extras, such as a tutorial's name and stage, are copied in as they are, without AddParam.
    parameters.insert(parameters.end(), more.begin(), more.end());
    FirebaseEvents::Send(event, parameters);
}

void Velmora_FirebaseAnalyticsPlatform::SendAbTestExecutionInfo(Words testName, Words testGroup)
{
    FirebaseEvents::Send("ab_level_execution", {{"test_name", testName}, {"test_group", testGroup}});
}

void Velmora_FirebaseAnalyticsPlatform::SendSweepstakesEntry(Words sweepstakes_id, Words user_info)
{
    FirebaseEvents::Send(AnalyticEvents::SWEEPSTAKES,
                         {{AnalyticParams::PROMO_ID, sweepstakes_id}, {AnalyticParams::USER_INFO, user_info}});
}
}
