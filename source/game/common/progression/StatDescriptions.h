/*
 * Holds the key strings shared by the code that stores player progress and counts items in a
 * level. The text, not the constant's name, is what identifies a stored value, so a changed text
 * loses track of what devices already hold. Some texts differ from their constants, so code should
 * use the constant and not retype its name.
 */
#pragma once

#include <string>

// Names of what the player's device remembers, and of what a level's tally counts.
namespace Common::StatDescriptions
{
inline const std::string GAME_TYPE = "GAME_TYPE";
inline const std::string LAST_GAME_MODE = "LAST_GAME_MODE";
inline const std::string LEVELS_COMPLETED_SUFFIX = "_LEVELS_COMPLETED";
// An absent value means full lives, not none.
inline const std::string NUM_LIVES = "NUM_LIVES";
// Cleared by storing a default date, not by removing the key.
inline const std::string LIVES_REGEN_START_TIME = "LIVES_REGEN_START_TIME";
// SetInfiniteEndTime compares its key with this one to decide whether to fill up the lives.
inline const std::string INFINITE_LIVES_END_TIME = "INFINITE_LIVES_END_TIME";
inline const std::string NUM_STARS = "NUM_STARS";
inline const std::string CURRENT_AREA_INDEX = "CURRENT_AREA_INDEX";
inline const std::string NUM_COINS = "NUM_COINS";
inline const std::string PROMISED_COINS = "PROMISED_COINS";
inline const std::string PROMISED_WIN = "PROMISED_WIN";
inline const std::string NUM_BOOST = "NUM_BOOST"; // and its number, as the next five
inline const std::string NUM_POWERUP = "NUM_POWERUP";
inline const std::string UNLOCKED_BOOST = "UNLOCKED_BOOST";
inline const std::string UNLOCKED_POWERUP = "UNLOCKED_POWERUP";
inline const std::string INFINITE_BOOST_END_TIME = "INFINITE_BOOST_END_TIME";
inline const std::string INFINITE_POWERUP_END_TIME = "INFINITE_POWERUP_END_TIME";
inline const std::string RANDOM_LEVEL = "RANDOM_LEVEL";
inline const std::string STARTED_RANDOM_MODE = "STARTED_RANDOM_MODE";
inline const std::string ONE_TIME_PURCHASES = "ONE_TIME_PURCHASES";
// The stored text lacks the "BONUS_" of the constant.
inline const std::string BONUS_WIN_STREAK = "WIN_STREAK";
// Its absence has a meaning: GetTotalWinStreak then seeds it from a bonus streak above zero.
inline const std::string TOTAL_WIN_STREAK = "TOTAL_WIN_STREAK";
inline const std::string X2_MULTIPLIER_END_TIME = "X2_MULTIPLIER_END_TIME";
inline const std::string DEFAULT_REWARDS_KEY = "default";
inline const std::string HINTS_ENABLED = "HINTS_ENABLED";
inline const std::string DEFAULT_GAME_MODE = "MATCH3";
inline const std::string NUM_COINS_PAID = "NUM_COINS_PAID"; // of those that a level has earned
inline const std::string WIN_IS_COUNTED = "WIN_IS_COUNTED";
inline const std::string NUM_COINS_SPENT = "NUM_COINS_SPENT";
inline const std::string REFER_A_FRIEND_TIME = "REFER_A_FRIEND_TIME";
inline const std::string DEBUG_RANDOM_MODE_ENABLED = "DEBUG_RANDOM_MODE_ENABLED";
inline const std::string PROFILE_TUTORIAL = "ProfileTutorial";
inline const std::string ACTIVATE_COLLECTION_EVENT_LEADERBOARD_MODE_TUTORIAL =
    "ActiveCollectionEventLeaderboardModeTutorial";
}
