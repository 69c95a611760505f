#pragma once

#include "game/match3/playtest/MoveChooser.h"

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
    int LongestCascade = 0; // matches that followed from one move
    int Reshuffles = 0;
};

// Plays a level of the real game from its start to its end, without drawing it.
class LevelPlayer
{
public:
    static GameResult Play(int level, std::uint64_t seed, Match3::Skill skill);
};
