/*
 * Puts obstacles and pieces on a running board on request. Both components work alike: Run only
 * notes the request and Update carries it out once, so a second Run before that replaces the
 * first. A piece already on a cell leaves its tiles and is destroyed before the cell is filled.
 */
#include "DebugTools.h"

#include "game/match3/board/Board.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"

REGISTER_COMPONENT(Match3::DebugPlaceObstacle)
REGISTER_COMPONENT(Match3::DebugReplacePiece)

namespace Match3
{
namespace
{
void RemovePiece(Tile& tile)
{
    if (Piece* piece = tile.Piece)
    {
        piece->LeaveTiles();
        piece->GetObject().Destroy();
    }
}
}

void DebugPlaceObstacle::Run(BoardPos boardPos, ObstacleType obstacleType)
{
    _boardPos = boardPos;
    _obstacleType = obstacleType;
    _run = true;
}

void DebugPlaceObstacle::Update()
{
    // The request is cleared even if the position has no tile, so it is dropped rather than tried
    // again in each frame.
    Tile* tile = std::exchange(_run, false) ? Board::Instance->GetTile(_boardPos) : nullptr;
    if (!tile)
        return;
    RemovePiece(*tile);
    ObstacleFactory::Instance->CreateObstacle(_obstacleType, PieceType::NONE, _boardPos.X, _boardPos.Y);
}

void DebugReplacePiece::Run(BoardPos position, PieceType pieceType)
{
    _position = position;
    _pieceType = pieceType;
    _run = true;
}

void DebugReplacePiece::Update()
{
    if (!std::exchange(_run, false) || !Board::Instance->GetTile(_position))
        return;
    Piece& piece = PieceFactory::Instance->CreatePiece(_pieceType);
    for (const BoardPos offset : piece.GetShapeOffsets())
    {
        Tile* tile = Board::Instance->GetTile(_position + offset);
        // Parts of the shape that reach past the board's tiles are left out.
        if (!tile)
            continue;
        RemovePiece(*tile);
        tile->Piece = &piece;
        // SetTile is for a piece that has no tile yet; further cells just point to the piece.
        if (!piece.Tile)
            piece.SetTile(tile, true);
    }
}
}
