/*
 * Gives report names as text constants; there is no state and no order of calls to keep. Static
 * constexpr members are implicitly inline since C++17, so many source files can include them
 * without a separate definition. The text is what a report carries: renaming a constant changes
 * only the code, while changing its text starts a different event for whatever compares by it.
 */
#pragma once

namespace Common
{
// What the reports are called where a service has no names of its own.
struct AnalyticEvents
{
    // These are plain character pointers, so == between two of them compares addresses; compare
    // them as std::string or std::string_view to compare the text.
    static constexpr const char* TUTORIAL_COMPLETE = "tutorial_complete";
    static constexpr const char* TUTORIAL_STEP_COMPLETE = "tutorial_step_complete";
    static constexpr const char* TUTORIAL_STEP_START = "tutorial_step_start";
    static constexpr const char* LEVEL_END = "level_end";
    static constexpr const char* LEVEL_START = "level_start";
    static constexpr const char* LEVEL_CONTINUE = "level_continue";
    static constexpr const char* LEVEL_LOST = "level_lost";
    static constexpr const char* LEVEL_EXIT = "level_exit";
    // The text has no level_ in front, so a filter on that prefix finds level_exit but not this
    // one.
    static constexpr const char* LEVEL_RESET = "reset";
    // The text differs from the constant's name: the dialog is found in reports as level_failed,
    // which is separate from level_lost above.
    static constexpr const char* LEVEL_CONTINUE_DIALOG_SHOWN = "level_failed";
    static constexpr const char* EARN_VIRTUAL_CURRENCY = "earn_virtual_currency";
    static constexpr const char* SPEND_VIRTUAL_CURRENCY = "spend_virtual_currency";
    static constexpr const char* OUT_OF_LIVES = "out_of_lives";
    static constexpr const char* LIFE_LOST = "life_lost";
    static constexpr const char* IDLE_BUSINESS_UPGRADED = "idle_business_upgraded";
    static constexpr const char* IDLE_REWARD_COLLECTED = "idle_reward_collected";
    static constexpr const char* IDLE_ITEM_PURCHASED = "idle_item_purchased";
    static constexpr const char* CRASH_REPORT = "crash_report";
    static constexpr const char* NAKAMA_REPORT = "nakama_report";
    static constexpr const char* PROMO_SEEN = "promo_seen";
    static constexpr const char* FIRST_STORE_VISIT = "first_store_visit";
    // The text is shorter than the name and ends in 24h_install. It also begins with the whole of
    // first_store_visit, so a match by prefix on that event catches both.
    static constexpr const char* FIRST_STORE_VISIT_WITHIN_24HOURS_OF_INSTALL = "first_store_visit_within_24h_install";
    // From here to idleItemRewarded the texts are in camel case, unlike those before and after.
    // Comparison is case-sensitive, so a new spelling would be a new event.
    static constexpr const char* SEASON_MILESTONE_COMPLETE = "seasonMilestoneComplete";
    static constexpr const char* SEASON_PASS_COMPLETE = "seasonPassComplete";
    static constexpr const char* SEASON_PASS_OPEN = "seasonPassOpen";
    static constexpr const char* SEASON_PASS_START = "seasonPassStart";
    static constexpr const char* EVENT_COMPLETE = "eventComplete";
    static constexpr const char* EVENT_MILESTONE_COMPLETE = "eventMilestoneComplete";
    static constexpr const char* SWITCH_AREA = "switchedArea";
    static constexpr const char* MENU_BUTTON = "menuButton";
    static constexpr const char* EVENT_LEADERBOARD_REWARD = "eventLeaderboardReward";
    // A filter on idle_ finds idle_item_purchased but misses this one.
    static constexpr const char* IDLE_ITEM_REWARDED = "idleItemRewarded";
    static constexpr const char* GAIN_POWERUP = "gain_powerup";
    static constexpr const char* USE_POWERUP = "use_powerup";
    static constexpr const char* GAIN_BOOSTER = "gain_booster";
    static constexpr const char* USE_BOOSTER = "use_booster";
    static constexpr const char* SWEEPSTAKES = "sweepstakes";
    static constexpr const char* SESSION_BEGIN = "session_begin";
    static constexpr const char* SESSION_END = "session_end";
    static constexpr const char* VIDEO_AD_START = "video_ad_start";
    static constexpr const char* VIDEO_AD_COMPLETE = "video_ad_complete";
    // Error, unavailable and failed are three separate texts, so a total of ads that did not play
    // has to name each.
    static constexpr const char* VIDEO_AD_ERROR = "video_ad_error";
    static constexpr const char* VIDEO_AD_UNAVAILABLE = "video_ad_unavailable";
    static constexpr const char* VIDEO_AD_FAILED = "video_ad_failed";
    static constexpr const char* RAF_REWARDED = "refer_a_friend_rewarded";
};
}
