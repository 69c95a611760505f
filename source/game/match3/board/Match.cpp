/*
 * Merges tiles into a match without duplicates and reads its colour from the first tile that still
 * has a piece.
 */
#include "Match.h"

#include "Tile.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
void Match::Combine(const Match& other)
{
    // New tiles go to the end, so GetColor still asks this match's own tiles first.
    for (const Ref<Tile>& tile : other.Tiles)
        if (!Contains(*tile))
            Tiles.push_back(tile);
}

bool Match::Contains(const Tile& tile) const
{
    return std::ranges::any_of(Tiles, [&](const Ref<Tile>& own) { return own == &tile; });
}

std::optional<PieceType> Match::GetColor() const
{
    for (const Ref<Tile>& tile : Tiles)
        if (const Piece* piece = tile ? tile->Piece.Get() : nullptr)
            return piece->GetPieceType() == PieceType::DISCO ? piece->GetColorType() : piece->GetPieceType();
    return std::nullopt;
}
}
