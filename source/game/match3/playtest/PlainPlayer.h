#pragma once

#include "MoveChooser.h"

namespace Match3
{
// Plays the board with a finger, as MoveChooser chooses.
class PlainPlayer
{
public:
    static bool IsPlayersTurn();                      // the board rests, has a move, and answers
    static bool MakeMove(Skill skill = Skill::PLAIN); // false when there is none to be found
};
}
