/*
 * Shapes reports into named events with key and value lists and hands them to FirebaseEvents.
 * Reports about a level share SendOfLevel, those about powerups and boosters share SendItem, and
 * the rest build their lists in place. No state is kept between calls.
 */
#include "FirebaseAnalyticsPlatform.h"

#include "FirebaseEvents.h"

REGISTER_COMPONENT(Common::FirebaseAnalyticsPlatform)

namespace Common
{
void FirebaseAnalyticsPlatform::SendOfLevel(Words event, Words gameMode, int levelIndex,
                                            const EventService::Parameters& more)
{
    // Mode and level come first and the extra parameters follow in their given order. A key
    // repeated in the extras would be added a second time, not replace the first.
    EventService::Parameters parameters{{"game_mode", gameMode}, {"level_index", levelIndex}};
    parameters.insert(parameters.end(), more.begin(), more.end());
    FirebaseEvents::Send(event, parameters);
}

void FirebaseAnalyticsPlatform::SendItem(Words event, Words nameKey, Words name, int quantity, int total)
{
    // Only the key of the name varies between kinds of item. Gaining 3 powerups with a total of 8
    // sends gain_powerup with powerup_name, quantity 3 and total 8.
    FirebaseEvents::Send(event, {{nameKey, name}, {"quantity", quantity}, {"total", total}});
}

void FirebaseAnalyticsPlatform::SendLeaderboardEventComplete(Words source, Words rewardTier, Words leaderboardStanding)
{
    FirebaseEvents::Send(
        "eventLeaderboardReward",
        {{"source", source}, {"reward_tier", rewardTier}, {"leaderboard_standing", leaderboardStanding}});
}

void FirebaseAnalyticsPlatform::SendLeaderboardPrizesCollected(Words source, Words subsource)
{
    FirebaseEvents::Send("idleItemRewarded", {{"source", source}, {"subsource", subsource}});
}

void FirebaseAnalyticsPlatform::SendGainPowerup(Words, Words powerupName, int quantityGained, int totalPowerups)
{
    // The source of the report is not passed on, here or in the three methods that follow.
    SendItem("gain_powerup", "powerup_name", powerupName, quantityGained, totalPowerups);
}

void FirebaseAnalyticsPlatform::SendUsePowerup(Words, Words powerupName, int quantityUsed, int totalPowerups)
{
    SendItem("use_powerup", "powerup_name", powerupName, quantityUsed, totalPowerups);
}

void FirebaseAnalyticsPlatform::SendGainBooster(Words, Words boosterName, int quantityGained, int totalBoosters)
{
    SendItem("gain_booster", "booster_name", boosterName, quantityGained, totalBoosters);
}

void FirebaseAnalyticsPlatform::SendUseBooster(Words, Words boosterName, int quantityUsed, int totalBoosters)
{
    // Use and gain both send the quantity as it came in, so the event name alone tells the
    // direction.
    SendItem("use_booster", "booster_name", boosterName, quantityUsed, totalBoosters);
}

void FirebaseAnalyticsPlatform::SendMenuButtonClicked(Words source, Words subsource, Words details)
{
    FirebaseEvents::Send("menuButton", {{"source", source}, {"subsource", subsource}, {"details", details}});
}
}
