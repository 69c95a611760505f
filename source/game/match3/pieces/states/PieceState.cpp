/*
 * Finds the piece that a state belongs to among its object's parents.
 */
#include "PieceState.h"

#include "game/match3/pieces/Piece.h"

namespace Match3
{
void PieceState::OnCreated()
{
    Piece = GetInParents<Match3::Piece>();
}
}
