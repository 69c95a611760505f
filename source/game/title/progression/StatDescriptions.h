/*
 * Names and numbers that the title's progression code shares. Several of the strings are keys of
 * stored values, so changing one would leave what players already have under the old name unread.
 */
#pragma once

#include <string>

// This title's own names, beside those of Common::StatDescriptions.
namespace StatDescriptions
{
// Its progress travels as CurrentLevel in the player's record, apart from the other modes.
inline const std::string GAME_MODE = "Match3"; // the mode whose levels lead the player on
inline const std::string SCORE = "SCORE";
inline const std::string LAST_GAME_MODE_PLAYED = "LAST_GAME_MODE_PLAYED";
// HasValueOfName recognises these keys by their beginning alone, so no unrelated key may start the
// same way.
inline const std::string AREA_REWARD_GIVEN = "AREA_REWARD_GIVEN_"; // and the area's index
inline const std::string HEARD_OPENING_STORY = "HEARD_OPENING_STORY";
inline const std::string WELCOME_TUTORIAL_NAME = "QuibWelcomeTutorial";
inline const std::string BREVANTA_TUTORIAL_NAME = "BrevantaTutorial";
inline const std::string SWEEPSTAKES_TUTORIAL_NAME = "SweepstakesTutorial";
inline const std::string GLOBAL_LEADERBOARD = "global_leaderboard";
inline const std::string PREVIOUS_JAM_SESSION_LEVELS_COMPLETED = "PREVIOUS_JAM_SESSION_LEVELS_COMPLETED";
inline const std::string JAM_SESSION_LEVELS_COMPLETED = "JAM_SESSION_LEVELS_COMPLETED";
inline const std::string JAM_SESSION_TOTAL_LEVELS_WON = "JAM_SESSION_TOTAL_LEVELS_WON";
inline constexpr int WIN_STREAK_GIFT_TUTORIAL_LEVEL = 32;
inline constexpr int HOME_PAGE_COIN_SHOP_TUTORIAL_LEVEL = 20;
inline constexpr int NUM_TYPES_OF_BOOSTS = 3;
inline constexpr int NUM_TYPES_OF_POWERUPS = 4;
}
