#pragma once

namespace Match3
{
// Plays the board with a finger, by the plain choice of MoveChooser.
class PlainPlayer
{
public:
    static bool IsPlayersTurn(); // the board rests, has a move, and answers
    static bool MakeMove();      // false when there is none to be found
};
}
