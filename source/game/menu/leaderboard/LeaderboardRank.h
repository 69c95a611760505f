#pragma once

#include "engine/core/Fields.h"
#include "engine/drawing/Picture.h"

namespace Common
{
// How a row on a leaderboard looks.
enum class LeaderboardRank
{
    NONE,
    DEFAULT,
    FIRST,
    SECOND,
    THIRD,
    USER // the player's own
};
NAMES(LeaderboardRank, NONE, DEFAULT, FIRST, SECOND, THIRD, USER)

LeaderboardRank GetLeaderboardRank(int rank);

struct LeaderboardRankSpritePair
{
    LeaderboardRank Rank = LeaderboardRank::NONE;
    Asset<Picture> Sprite;
    FIELDS(Rank, Sprite)

    // Of the first pair for that rank; an absent one when there is none.
    static Asset<Picture> Find(const std::vector<LeaderboardRankSpritePair>& library, LeaderboardRank rank);
};

// 1st, 2nd, 3rd, 4th, 11th, 21st.
class RankTagCodex
{
public:
    static constexpr const char* FIRST_TAG = "st";
    static constexpr const char* SECOND_TAG = "nd";
    static constexpr const char* THIRD_TAG = "rd";
    static constexpr const char* DEFAULT_TAG = "th";

    static const char* GetTag(int rank);
};
}
