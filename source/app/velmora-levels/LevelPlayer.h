#pragma once

#include "game/common/modes/PuzzleMode.h"

#include <array>
#include <cstdint>

// What came of one game.
struct GameResult
{
    enum class Ending
    {
        Unplayed,
        Won,
        Lost,
        Stuck // the board never came to rest, or had no move and was not dealt anew
    };
    Ending How = Ending::Unplayed;
    int MovesLeft = 0;
    CoreKit::GameCounts Counts;
    std::array<char, 200> Error{}; // the first that the game logged; results lie in memory that processes share
};

// Plays a level of the real game from its start to its end, without drawing it.
class LevelPlayer
{
public:
    static GameResult Play(CoreKit::PuzzleMode& mode, int level, std::uint64_t seed, CoreKit::Skill skill);
};
