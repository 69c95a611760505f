/*
 * Refills a column from above: one method says how many pieces should wait over it, the other
 * makes such a piece and stacks it on the last. While powerups fire, the wanted number is zero.
 */
#include "BlockBlastPieceSpawner.h"

#include "engine/drawing/ClipArea.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"

REGISTER_COMPONENT(BlockBlast::BlockBlastPieceSpawner)

namespace BlockBlast
{
using Match3::Board;
using Match3::Tile;

// While powerups fire, the gaps stay: what they open falls in together.
int BlockBlastPieceSpawner::GetPendingSpawnLength() const
{
    const Match3::BoardView& view = *Board::Instance->BoardView;
    if (view.FiringNonDiscoPowerups() || view.FiringDiscoPowerups())
        return 0;
    int length = 0;
    // Walks down from just below the spawner. Missing tiles are passed over, but a blocker ends
    // the count, as pieces can't get past it: two empty cells, a blocker and three more empty
    // cells give 2.
    for (int y = _boardPos.Y - 1; y >= 0; --y)
    {
        const Tile* tile = Board::Instance->GetTile(_boardPos.X, y);
        if (!tile || tile->IsMissingTile)
            continue;
        if (tile->ObstacleBlocksFalling() || (tile->Piece && tile->Piece->IsIndestructibleObstaclePiece()))
            break;
        length += !tile->Piece;
    }
    return length;
}

Match3::Piece* BlockBlastPieceSpawner::CreatePendingPiece()
{
    Match3::Piece* piece =
        Match3::PieceFactory::Instance->CreatePendingPiece(_boardPos.X, _originalYPos, _spawnHeightOffset, 0, nullptr);
    if (!piece)
        return nullptr;
    Vector2 place = Board::Instance->BoardView->GetTileRestPos(_boardPos + Match3::BoardPos{0, _spawnHeightOffset});
    // With the default padding, a last piece at height 9 puts this one at 10.25 or higher.
    if (!_pendingPieces.empty())
        place.Y = std::max(place.Y, _pendingPieces.back()->GetObject().GetLocalPosition().Y + 1 + _padding);
    piece->GetObject().SetLocalPosition(place);
    return piece;
}
}
