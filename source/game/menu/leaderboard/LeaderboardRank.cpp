/*
 * Turns a place in the list into the look of its row, the picture for that look and the English
 * ending of its number.
 */
#include "LeaderboardRank.h"

#include <algorithm>

namespace Common
{
LeaderboardRank GetLeaderboardRank(int rank)
{
    // NONE and DEFAULT stand before FIRST, so place 1 becomes value 2; zero, negatives and 4
    // upward get DEFAULT.
    return rank >= 1 && rank <= 3 ? static_cast<LeaderboardRank>(rank + 1) : LeaderboardRank::DEFAULT;
}

Asset<Picture> LeaderboardRankSpritePair::Find(const std::vector<LeaderboardRankSpritePair>& library,
                                               LeaderboardRank rank)
{
    const auto pair = std::ranges::find(library, rank, &LeaderboardRankSpritePair::Rank);
    return pair == library.end() ? Asset<Picture>() : pair->Sprite;
}

const char* RankTagCodex::GetTag(int rank)
{
    // The teens go first: 112 / 10 % 10 is 1, so it gets "th", not "nd".
    if (rank / 10 % 10 == 1)
        return DEFAULT_TAG;
    switch (rank % 10)
    {
    case 1: return FIRST_TAG;
    case 2: return SECOND_TAG;
    case 3: return THIRD_TAG;
    default: return DEFAULT_TAG;
    }
}
}
