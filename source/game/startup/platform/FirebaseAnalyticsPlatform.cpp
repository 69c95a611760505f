/*
 * Shapes leaderboard, item, menu and level events for Firebase and hands them to
 * FirebaseEvents::Send. Powerups and boosters, gained or used, share SendItem and differ only in
 * the event name and the key that holds the item's name. SendOfLevel gives level events their
 * common form, with the game mode and level index ahead of whatever details come with them.
 * Nothing is stored here between calls.
 */
#include "FirebaseAnalyticsPlatform.h"

#include "FirebaseEvents.h"

#include "game/common/analytics/AnalyticEvents.h"
#include "game/common/analytics/AnalyticParams.h"

// Named in full because the registration stands outside the namespace.
REGISTER_COMPONENT(Common::FirebaseAnalyticsPlatform)

namespace Common
{
void FirebaseAnalyticsPlatform::SendOfLevel(Words event, Words gameMode, int levelIndex,
                                            const EventService::Parameters& more)
{
    EventService::Parameters parameters{{AnalyticParams::GAME_MODE, gameMode},
                                        {AnalyticParams::LEVEL_INDEX, levelIndex}};
    // The event's own details follow the two common ones; an empty list leaves just those two.
    parameters.insert(parameters.end(), more.begin(), more.end());
    FirebaseEvents::Send(event, parameters);
}

void FirebaseAnalyticsPlatform::SendItem(Words event, Words nameKey, Words name, int quantity, int total)
{
    // Both numbers go out as given: a call with 3 and 10 sends quantity 3 and total 10. No sign or
    // sum is worked out here, so the event name alone tells a gain from a use.
    FirebaseEvents::Send(event,
                         {{nameKey, name}, {AnalyticParams::QUANTITY, quantity}, {AnalyticParams::TOTAL, total}});
}

void FirebaseAnalyticsPlatform::SendLeaderboardEventComplete(Words source, Words rewardTier, Words leaderboardStanding)
{
    FirebaseEvents::Send(AnalyticEvents::EVENT_LEADERBOARD_REWARD,
                         {{AnalyticParams::SOURCE, source},
                          {AnalyticParams::REWARD_TIER, rewardTier},
                          {AnalyticParams::LEADERBOARD_STANDING, leaderboardStanding}});
}

void FirebaseAnalyticsPlatform::SendLeaderboardPrizesCollected(Words source, Words subsource)
{
    FirebaseEvents::Send(AnalyticEvents::IDLE_ITEM_REWARDED,
                         {{AnalyticParams::SOURCE, source}, {AnalyticParams::SUBSOURCE, subsource}});
}

void FirebaseAnalyticsPlatform::SendGainPowerup(Words, Words powerupName, int quantityGained, int totalPowerups)
{
    // The source given to this and the other three item methods is ignored.
    SendItem(AnalyticEvents::GAIN_POWERUP, AnalyticParams::POWERUP_NAME, powerupName, quantityGained, totalPowerups);
}

void FirebaseAnalyticsPlatform::SendUsePowerup(Words, Words powerupName, int quantityUsed, int totalPowerups)
{
    SendItem(AnalyticEvents::USE_POWERUP, AnalyticParams::POWERUP_NAME, powerupName, quantityUsed, totalPowerups);
}

void FirebaseAnalyticsPlatform::SendGainBooster(Words, Words boosterName, int quantityGained, int totalBoosters)
{
    SendItem(AnalyticEvents::GAIN_BOOSTER, AnalyticParams::BOOSTER_NAME, boosterName, quantityGained, totalBoosters);
}

void FirebaseAnalyticsPlatform::SendUseBooster(Words, Words boosterName, int quantityUsed, int totalBoosters)
{
    SendItem(AnalyticEvents::USE_BOOSTER, AnalyticParams::BOOSTER_NAME, boosterName, quantityUsed, totalBoosters);
}

void FirebaseAnalyticsPlatform::SendMenuButtonClicked(Words source, Words subsource, Words details)
{
    FirebaseEvents::Send(
        AnalyticEvents::MENU_BUTTON,
        {{AnalyticParams::SOURCE, source}, {AnalyticParams::SUBSOURCE, subsource}, {AnalyticParams::DETAILS, details}});
}
}
