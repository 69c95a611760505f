#pragma once

#include "engine/world/Routine.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
// What boosters and the win streak share. While they put powerups on the board, the player's hands are off.
class BonusPlacing
{
public:
    // Ends right after the matcher's look at a board on which nothing moves.
    static Routine WaitForRest();
    // A horizontal rocket stands for either direction.
    static void Place(Tile& tile, PieceType type, Piece::BonusSource source, int indexer);
};
}
