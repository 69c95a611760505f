/*
 * Supplies both halves of a report's entries: lower-case keys first, then ready values for a
 * source. Nothing runs and nothing is stored, so the constants can be used before any analytics
 * service exists. Keys and values have the same type, so the compiler does not notice when the two
 * change places.
 */
#pragma once

namespace Common
{
// The names of what a report carries, and the usual values of its source.
struct AnalyticParams
{
    // The three keys stand apart, so a narrower origin can go under subsource or details while
    // source keeps one of the fixed values below.
    static constexpr const char* SOURCE = "source";
    static constexpr const char* SUBSOURCE = "subsource";
    static constexpr const char* DETAILS = "details";
    static constexpr const char* GAME_MODE = "game_mode";
    static constexpr const char* TUTORIAL_STAGE = "tutorial_stage";
    static constexpr const char* TUTORIAL_NAME = "tutorial_name";
    static constexpr const char* LEVEL_INDEX = "level_index";
    static constexpr const char* VIRTUAL_CURRENCY_NAME = "virtual_currency_name";
    static constexpr const char* VALUE = "value";
    static constexpr const char* IDLE_BUSINESS_NAME = "idle_business_name";
    static constexpr const char* DATA = "data";
    static constexpr const char* MESSAGE = "message";
    static constexpr const char* RESTART_COUNT = "restart_count";
    static constexpr const char* PROMO_ID = "promo_id";
    static constexpr const char* EVENT_ID = "event_id";
    static constexpr const char* QUANTITY = "quantity";
    static constexpr const char* TOTAL = "total";
    static constexpr const char* POWERUP_NAME = "powerup_name";
    static constexpr const char* BOOSTER_NAME = "booster_name";
    static constexpr const char* WIN_STREAK = "win_streak";
    static constexpr const char* REWARD_TIER = "reward_tier";
    static constexpr const char* LEADERBOARD_STANDING = "leaderboard_standing";
    static constexpr const char* USER_INFO = "user_info";
    static constexpr const char* CHANGE_USERNAME = "change_username";
    static constexpr const char* CHANGE_ACCOUNT = "change_account";
    static constexpr const char* NEW_GAME = "new_game";
    // Values begin here, in camel case where they have more than one word, as in source =
    // mainGame.
    static constexpr const char* MAIN_GAME_SOURCE = "mainGame";
    static constexpr const char* GAMEPLAY_SOURCE = "gameplay";
    static constexpr const char* FREEIUM_REWARD_AD_SOURCE = "freemiumRewardAd";
    static constexpr const char* INCREMENTAL_REWARD_AD_SOURCE = "incrementalRewardAd";
    // Not the same text as the event out_of_lives, so a search for one does not find the other.
    static constexpr const char* OUT_OF_LIVES_AD_SOURCE = "outOfLivesAd";
    static constexpr const char* INFINITE_LIFE_AD_SOURCE = "infiniteLifeAd";
    static constexpr const char* INFINITE_ROCKET_AD_SOURCE = "infiniteRocketAd";
    static constexpr const char* INFINITE_TNT_AD_SOURCE = "infiniteTNTAd";
    static constexpr const char* INFINITE_PROPELLER_AD_SOURCE = "infinitePropellerAd";
    static constexpr const char* INFINITE_RAINBOW_AD_SOURCE = "infiniteRainbowAd";
    static constexpr const char* INTERSTITIAL_AD_SOURCE = "interstitialAd";
    // These three begin with a capital and leave out Ad, so a filter on texts ending in Ad finds
    // interstitialAd but not Morning.
    static constexpr const char* MORNING_AD = "Morning";
    static constexpr const char* AFTERNOON_AD = "Afternoon";
    static constexpr const char* EVENING_AD = "Evening";
};
}
