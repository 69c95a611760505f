/*
 * Answers for the pieces that wait in this spawner, by looking up their place in the queue. A
 * piece that isn't in it gets an empty answer, which lets a caller ask one spawner after another.
 */
#include "PieceSpawner.h"

#include "Piece.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"

namespace Match3
{
namespace
{
constexpr float ServeHeight = 0.05f; // above the cell: the piece comes to the edge before it drops
}

std::optional<int> PieceSpawner::GetPlace(const Piece& piece) const
{
    for (std::size_t place = 0; place < _pendingPieces.size(); ++place)
        if (_pendingPieces[place] == &piece)
            return static_cast<int>(place);
    return std::nullopt;
}

std::optional<BoardPos> PieceSpawner::GetBoardPos(const Piece& piece) const
{
    if (const auto place = GetPlace(piece))
        return BoardPos{_boardPos.X, _boardPos.Y + *place};
    return std::nullopt;
}

std::optional<Vector2> PieceSpawner::GetServeDest(const Piece& piece) const
{
    if (!GetPlace(piece))
        return std::nullopt;
    // The same for the whole queue, whatever the place of the piece.
    return Board::Instance->BoardView->GetTileRestPos(_boardPos + Down) + Vector2{0, ServeHeight};
}

std::optional<bool> PieceSpawner::ShouldServe(const Piece& piece) const
{
    if (!GetPlace(piece))
        return std::nullopt;
    return FallCalculator::Instance->GetNextTile(_boardPos, piece, false) != nullptr;
}

void PieceSpawner::RemovePending(const Piece& piece)
{
    // Those behind move up one place, so their board positions drop by one as well.
    if (const auto place = GetPlace(piece))
        _pendingPieces.erase(_pendingPieces.begin() + *place);
}
}
