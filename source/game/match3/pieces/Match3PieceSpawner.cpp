/*
 * Keeps a column supplied with waiting pieces from a spot just over its first usable tile. Update
 * looks for that tile afresh, claims it while it is free, and fills _pendingPieces up to
 * GetPendingSpawnLength. UpdateSpawnInfo may leave _landingTile null, which shuts the spawner, and
 * CanSpawn relies on Update having checked for that.
 */
#include "Match3PieceSpawner.h"

#include "Piece.h"
#include "PieceFactory.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/ClipArea.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/session/GameModeBase.h"

REGISTER_COMPONENT(Match3::Match3PieceSpawner)

namespace Match3
{
void Match3PieceSpawner::Init(Tile* tile, int column)
{
    _pendingPieces.clear();
    _tile = tile;
    _landingTile = nullptr;
    _boardPos = tile ? tile->BoardPos : BoardPos{column, Board::Instance->Height};
    // Stays at the row given here, or -1 above the board, even when _boardPos later moves down;
    // CreatePendingPiece hands it to the factory.
    _originalYPos = tile ? _boardPos.Y : -1;
    GetObject().SetLocalPosition(Board::Instance->BoardView->GetTileRestPos(_boardPos));
    UpdateSpawnInfo();
    GetObject().Name = fmt::format("PieceSpawner_{}_{}", _boardPos.X, _boardPos.Y);
}

Tile* Match3PieceSpawner::FindFirstTileBelow() const
{
    for (int y = _boardPos.Y - 1; y >= 0; --y)
        if (Tile* tile = Board::Instance->GetTile(_boardPos.X, y); tile && !tile->IsMissingTile)
            return tile;
    return nullptr;
}

void Match3PieceSpawner::UpdateSpawnInfo()
{
    Tile* first = FindFirstTileBelow();
    // A blocked first tile shuts the column rather than sending pieces to a tile further down.
    const bool isShut =
        first && (first->ObstacleBlocksFalling() || (first->Piece && first->Piece->IsIndestructibleObstaclePiece()));
    SetLandingTile(isShut ? nullptr : first);
}

void Match3PieceSpawner::SetLandingTile(Tile* tile)
{
    if (_landingTile == tile)
        return;
    _landingTile = tile;
    if (_spriteMask)
        _spriteMask->SetEnabled(tile != nullptr);
    if (tile)
        SetPositionOverLandingTile();
}

void Match3PieceSpawner::SetPositionOverLandingTile()
{
    _tile = Board::Instance->GetTileAbove(*_landingTile);
    // With no tile above, the spot is the row just over the board: at Height 9 that is row 9,
    // since rows run from 0 to 8.
    _boardPos = _tile ? _tile->BoardPos : BoardPos{_boardPos.X, Board::Instance->Height};
    GetObject().SetLocalPosition(Board::Instance->BoardView->GetTileRestPos(_boardPos));
}

bool Match3PieceSpawner::CanSpawn() const
{
    return !_landingTile->ObstacleBlocksFalling() && !_landingTile->Piece && !_landingTile->IsClaimedByFlyingGem;
}

void Match3PieceSpawner::Update()
{
    if (!GameModeBase::Instance || !GameModeBase::Instance->IsLoaded)
        return;
    UpdateSpawnInfo();
    if (!_landingTile)
        return;
    _landingTile->IsClaimedBySpawningGem = CanSpawn();
    // The factory may give no piece; leaving at once keeps this loop from running forever, and the
    // next Update tries again.
    while (_landingTile->IsClaimedBySpawningGem && std::ssize(_pendingPieces) < GetPendingSpawnLength())
        if (!SpawnPending())
            return;
}

Piece* Match3PieceSpawner::CreatePendingPiece()
{
    return PieceFactory::Instance->CreatePendingPiece(_boardPos.X, _originalYPos, _tile);
}

bool Match3PieceSpawner::SpawnPending()
{
    Piece* piece = CreatePendingPiece();
    if (!piece)
        return false;
    piece->SetClip(_spriteMask);
    _pendingPieces.emplace_back(piece);
    return true;
}
}
