/*
 * Holds the stat keys and builds one key for each piece type from a pattern.
 */
#pragma once

#include "game/match3/pieces/PieceType.h"

#include <fmt/format.h>

// Names of what match-3 levels count and remember.
namespace Match3::StatDescriptions
{
inline const std::string MATCH3_LEVELS_COMPLETED = "MATCH3_LEVELS_COMPLETED";
inline const std::string FREE_COINS_FOR_EXTRA_MOVES_NAME = "FreeCoinsForExtraMoves";
inline const std::string FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT = "FREE_COINS_FOR_EXTRA_MOVES_VIEW_COUNT";
inline const std::string PIECE_MATCHED_KEY = "PIECE_MATCHED_{0}";

inline std::string GetPieceMatchedStat(PieceType pieceType)
{
    // The pattern is not a compile-time constant, hence fmt::runtime. A type named BOMB gives
    // "PIECE_MATCHED_BOMB".
    return fmt::format(fmt::runtime(PIECE_MATCHED_KEY), NameOf(pieceType));
}
}
