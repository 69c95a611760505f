#pragma once

#include "GameProcess.h"

// The whole game in this process, on a virtual clock, doing what it is told line by line.
class Game
{
public:
    static int Run(const Conditions& conditions, FILE* lines, FILE* replies);
};
