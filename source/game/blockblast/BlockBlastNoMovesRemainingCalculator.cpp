/*
 * Looks for a remaining move each frame once the level is loaded, and reshuffles when
 * NeedsReshuffle asks for it. A move exists if a search from some tappable tile finds a match.
 * BuildMove makes one by giving two neighbouring pieces the same colour.
 */
#include "BlockBlastNoMovesRemainingCalculator.h"

#include "GameModeBlockBlast.h"
#include "MatchCalculator.h"

#include "game/match3/pieces/Piece.h"

#include <algorithm>

REGISTER_COMPONENT(BlockBlast::BlockBlastNoMovesRemainingCalculator)

namespace BlockBlast
{
using Match3::PieceType;
using Match3::Tile;

bool BlockBlastNoMovesRemainingCalculator::HasMovesRemaining()
{
    return std::ranges::any_of(Match3::Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile)
                               {
                                   // The cheap test goes first and spares the search for tiles
                                   // that can't be tapped.
                                   return MatchCalculator::CanBeTapped(*tile) &&
                                          MatchCalculator::Instance->Search(*tile).MyMatchType != MatchType::NONE;
                               });
}

void BlockBlastNoMovesRemainingCalculator::LateUpdate()
{
    const GameModeBlockBlast* mode = GameModeBlockBlast::Instance;
    if (mode && mode->IsLoaded && NeedsReshuffle())
        Reshuffle(MAX_SHUFFLES);
}

bool BlockBlastNoMovesRemainingCalculator::BuildMove(bool /*allowAutomatches*/, bool allowSpecialPieces)
{
    const std::vector<Ref<Tile>> tiles = GetTilesToDeal(allowSpecialPieces);
    // Up and Right are enough: a pair to the left or below is met from the other tile's side.
    for (const Ref<Tile>& tile : tiles)
        for (const Match3::BoardPos step : {Match3::Up, Match3::Right})
        {
            const Ref<Tile> neighbour = Match3::Board::Instance->GetTile(tile->BoardPos + step);
            // Both tiles must be among those to deal, so no other piece is recoloured.
            if (!neighbour || std::ranges::find(tiles, neighbour) == tiles.end())
                continue;
            // A colour piece passes its own colour on; any other piece makes the pair BLUE.
            const PieceType color = tile->Piece->IsColorPiece() ? tile->Piece->GetPieceType() : PieceType::BLUE;
            tile->Piece->SetPieceType(color);
            neighbour->Piece->SetPieceType(color);
            return true;
        }
    // No two of the tiles are neighbours, and no piece has been changed.
    return false;
}
}
