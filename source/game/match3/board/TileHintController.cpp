#include "TileHintController.h"

#include "Board.h"
#include "engine/SpriteRenderer.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::TileHintController)

namespace Match3
{
namespace
{
// The pictures are drawn for the upper left quarter. The straight one lies above; beside the cell it is turned.
void DressQuarter(SpriteRenderer& quarter, BoardPos corner, bool goesOnAside, bool goesOnUpright, bool hasCorner)
{
    const bool isHidden = goesOnAside && goesOnUpright && hasCorner;
    quarter.SetEnabled(!isHidden);
    if (isHidden)
        return;
    const bool isStraight = goesOnAside != goesOnUpright;
    quarter.SetSprite(isStraight ? "board/hint_straight" : goesOnAside ? "board/hint_inner" : "board/hint_outer");
    const bool liesBeside = isStraight && goesOnUpright;
    quarter.GetObject().SetLocalRotation(liesBeside ? 90 : 0);
    quarter.FlipX = !liesBeside && corner.X > 0;
    quarter.FlipY = liesBeside ? corner.X > 0 : corner.Y < 0;
}
}

void TileHintController::BuildHintBorders(const std::vector<Ref<Tile>>& tiles)
{
    if (!_tile || !_outline)
        return;
    const auto isInGroup = [&](BoardPos offset)
    {
        const Tile* tile = Board::Instance->GetTile(_tile->BoardPos + offset);
        return tile && std::ranges::find(tiles, tile) != tiles.end();
    };
    const std::pair<SpriteRenderer*, BoardPos> quarters[] = {{_upperLeft, Left + Up},
                                                             {_upperRight, Right + Up},
                                                             {_lowerLeft, Left + Down},
                                                             {_lowerRight, Right + Down}};
    for (const auto& [quarter, corner] : quarters)
        DressQuarter(*quarter, corner, isInGroup({corner.X, 0}), isInGroup({0, corner.Y}), isInGroup(corner));
    _outline->SetActive(true);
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
    if (_outline)
        _outline->SetActive(false);
    TogglePieceHighlight(false);
    ShimmyPiece(Directions::NONE);
}
}
