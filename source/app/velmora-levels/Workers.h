#pragma once

#include "LevelPlayer.h"

#include <functional>
#include <vector>

// Plays many games at once, each on a processor of its own: the game keeps its world in one place, so every worker is
// a process.
class Workers
{
public:
    // The results, by game. One whose worker died stays unplayed.
    static std::vector<GameResult> Play(int games, int workers, const std::function<GameResult(int game)>& play);
};
