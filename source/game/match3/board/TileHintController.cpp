/*
 * Shows a hint on one tile: an outline from the autotiler, and a highlight and shimmy passed to
 * the tile's piece. Init has to supply the tile first; without it no border is built and no piece
 * is reached.
 */
#include "TileHintController.h"

#include "Board.h"
#include "game/common/animation/SpriteAutotiler.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::TileHintController)

namespace Match3
{
void TileHintController::BuildHintBorders(const std::vector<Ref<Tile>>& tiles)
{
    if (!_tile || !_hintSpriteAutotiler)
        return;
    Common::SpriteAutotiler::Neighbours isInGroup{};
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
        {
            const Tile* tile = Board::Instance->GetTile(_tile->BoardPos + BoardPos{x, y});
            // The tile itself counts even if the list leaves it out, and a null neighbour counts
            // as outside. The upper left neighbour, (-1, 1), lands in [0][2].
            isInGroup[x + 1][y + 1] = tile == _tile || (tile && std::ranges::find(tiles, tile) != tiles.end());
        }
    _hintSpriteAutotiler->BuildTileQuad8Directions(isInGroup);
    _hintSpriteAutotiler->GetObject().SetActive(true);
}

void TileHintController::TogglePieceHighlight(bool turnOn)
{
    if (_tile && _tile->Piece)
        _tile->Piece->ToggleHintHighlight(turnOn);
}

void TileHintController::ShimmyPiece(Directions direction)
{
    if (_tile && _tile->Piece)
        _tile->Piece->HintShimmy(direction);
}

void TileHintController::TurnOffHintEffects()
{
    if (_hintSpriteAutotiler)
        _hintSpriteAutotiler->GetObject().SetActive(false);
    TogglePieceHighlight(false);
    ShimmyPiece(Directions::NONE);
}
}
