/*
 * Answers questions about one card by searching its list of squares. Lookups go by the position
 * that each square keeps, so they don't depend on the order of the list. Where no square fits,
 * they give null.
 */
#include "Board.h"

#include "BingoCalculator.h"
#include "BoardNumberGenerator.h"
#include "BoardView.h"

#include "game/bingo/balls/BingoBallsContainer.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::Board)

namespace Bingo
{
Tile* Board::GetTile(TilePosition boardPos) const
{
    const auto found = std::ranges::find_if(Tiles, [&](const Ref<Tile>& tile) { return tile->Pos == boardPos; });
    return found == Tiles.end() ? nullptr : found->Get();
}

// A square under a crate or of the kind POWERUP_ONLY counts as well, for only a match uses its
// number up.
bool Board::HasUnusedNumber(int number) const
{
    return std::ranges::any_of(Tiles, [number](const Ref<Tile>& tile)
                               { return tile->Number == number && !tile->IsMatched(); });
}

Tile* Board::FindCalledTile() const
{
    const auto isCalled = [](const Ref<Tile>& tile)
    {
        // Balls are looked up for open squares alone, so one whose number is matched or covered
        // calls nothing.
        const BingoBall* ball = tile->IsOpen() ? BingoBallsContainer::Instance->GetMatchingBall(tile->Number) : nullptr;
        return ball && ball->IsAtRest();
    };
    const auto found = std::ranges::find_if(Tiles, isCalled);
    return found == Tiles.end() ? nullptr : found->Get();
}

BoardView& Board::GetBoardView() const
{
    return *_boardView;
}

BoardNumberGenerator& Board::GetNumberGenerator() const
{
    return *_numberGenerator;
}

BingoCalculator& Board::GetBingoCalculator() const
{
    return *_bingoCalculator;
}

std::vector<Tile*> Board::GetAdjacentTiles(const Tile& source) const
{
    std::vector<Tile*> neighbours;
    // The card's edge drops out by itself: the square at 0, 0 gets two neighbours, the one above
    // and the one to its right.
    for (const TilePosition offset : _adjacentOffsets)
        if (Tile* neighbour = GetTile(source.Pos + offset))
            neighbours.push_back(neighbour);
    return neighbours;
}
}
