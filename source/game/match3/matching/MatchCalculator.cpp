/*
 * Finds matches by laying the patterns over a MatchGrid at each cell. CalcMatchesPattern does the
 * search for the two other ways in: CalcMatchesIncluding then keeps what holds a swapped tile, and
 * CalcAutoMatches can hold back what is unsettled or may grow. The grids are overwritten by these
 * calls, so _standing must be read before CalcMatches and _coming before HasPotentialLargerMatch.
 */
#include "MatchCalculator.h"

#include "game/match3/board/Board.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::MatchCalculator)

namespace Match3
{
namespace
{
bool HasCommonTile(const Match& match, const std::vector<Ref<Tile>>& tiles)
{
    return std::ranges::any_of(tiles, [&](const Ref<Tile>& tile) { return match.Contains(*tile); });
}

SharedMatch MakeMatch(const MatchPattern& pattern, BoardPos anchor)
{
    auto match = std::make_shared<Match>();
    match->MyMatchType = pattern._matchType;
    for (const BoardPos offset : pattern._matchingCells)
        match->Tiles.emplace_back(Board::Instance->GetTile(anchor + offset));
    return match;
}
}

void MatchCalculator::OnCreated()
{
    Instance = this;
}

std::vector<SharedMatch> MatchCalculator::CalcMatchesIncluding(const std::vector<Ref<Tile>>& swappedTiles)
{
    std::vector<SharedMatch> matches = CalcMatchesPattern(swappedTiles);
    // Matches elsewhere on the board are dropped here and not counted as part of the swap.
    std::erase_if(matches, [&](const SharedMatch& match) { return !HasCommonTile(*match, swappedTiles); });
    return matches;
}

std::vector<SharedMatch> MatchCalculator::CalcAutoMatches(bool waitForLargerMatches)
{
    std::vector<SharedMatch> matches = CalcMatchesPattern({});
    if (matches.empty() || !waitForLargerMatches)
        return matches;
    // One reading serves all matches, and none is made when there is nothing to hold back.
    _coming.ReadWhatMayCome(*Board::Instance);
    std::erase_if(matches, [&](const SharedMatch& match)
                  { return !AreTilesAboveAtRest(match->Tiles) || HasPotentialLargerMatch(*match); });
    return matches;
}

std::vector<SharedMatch> MatchCalculator::CalcMatchesPattern(const std::vector<Ref<Tile>>& swappedTiles)
{
    _standing.ReadWhatStands(*Board::Instance, swappedTiles);
    std::vector<SharedMatch> matches;
    CalcPowerupUsedMatches(swappedTiles, matches);
    // Larger shapes come first, so a smaller find later on joins the match that it touches.
    // Helicopters are the exception: without overlap, a find that touches an earlier match is
    // dropped.
    CalcMatches(matches, MatchType::DISCO, true);
    CalcMatches(matches, MatchType::BOMB, true);
    CalcMatches(matches, MatchType::ROCKET_HORIZONTAL, true);
    CalcMatches(matches, MatchType::ROCKET_VERTICAL, true);
    CalcMatches(matches, MatchType::HELICOPTER, false);
    CalcMatches(matches, MatchType::NORMAL, true);
    return matches;
}

void MatchCalculator::CalcPowerupUsedMatches(const std::vector<Ref<Tile>>& swappedTiles,
                                             std::vector<SharedMatch>& matches) const
{
    // A swapped tile may be empty. Two swapped powerups give two matches of one tile each.
    for (const Ref<Tile>& tile : swappedTiles)
        if (tile->Piece && tile->Piece->IsPowerup())
        {
            auto match = std::make_shared<Match>();
            match->MyMatchType = MatchType::POWERUP_USED;
            match->Tiles = {tile};
            matches.push_back(std::move(match));
        }
}

void MatchCalculator::CalcMatches(std::vector<SharedMatch>& matches, MatchType matchType, bool overlap) const
{
    const Board& board = *Board::Instance;
    for (const MatchPattern& pattern : _patterns)
    {
        if (pattern._matchType != matchType)
            continue;
        for (int x = 0; x < board.Width; ++x)
            for (int y = 0; y < board.Height; ++y)
            {
                // Fits accepts no cell off the board, so MakeMatch can look up its tiles without
                // checking.
                if (!_standing.Fits(pattern, {x, y}))
                    continue;
                SharedMatch found = MakeMatch(pattern, {x, y});
                // A find that touches several matches goes only to the first of them in the list.
                const auto touched = std::ranges::find_if(matches, [&](const SharedMatch& match)
                                                          { return HasCommonTile(*match, found->Tiles); });
                if (touched == matches.end())
                    matches.push_back(std::move(found));
                else if (overlap)
                    (*touched)->Combine(*found);
            }
    }
}

// --- Waiting for more -----------------------------------------------------------------------------------------------

std::span<const MatchType> MatchCalculator::GetHigherPriorityMatches(MatchType matchType)
{
    // Static because the returned spans point into it. The subspans below depend on this order.
    static constexpr MatchType rising[] = {MatchType::HELICOPTER, MatchType::ROCKET_VERTICAL,
                                           MatchType::ROCKET_HORIZONTAL, MatchType::BOMB, MatchType::DISCO};
    const std::span<const MatchType> all(rising);
    switch (matchType)
    {
    case MatchType::NORMAL: return all;
    case MatchType::HELICOPTER: return all.subspan(1);
    case MatchType::ROCKET_VERTICAL:
    // Skipping three leaves BOMB and DISCO, so neither rocket waits for the other.
    case MatchType::ROCKET_HORIZONTAL: return all.subspan(3);
    case MatchType::BOMB: return all.subspan(4);
    // An empty list means no waiting, as for DISCO and POWERUP_USED.
    default: return {};
    }
}

bool MatchCalculator::HasPotentialLargerMatch(const Match& match) const
{
    const std::span<const MatchType> higher = GetHigherPriorityMatches(match.MyMatchType);
    const auto canGrowInto = [&](const MatchPattern& pattern)
    {
        return std::ranges::any_of(match.Tiles,
                                   [&](const Ref<Tile>& tile)
                                   {
                                       // Subtracting the cell puts that cell of the pattern on the
                                       // tile: for a tile at (4,2) and a cell (1,0) the anchor is
                                       // (3,2). So a larger shape is tried in each position that
                                       // covers a tile of the match.
                                       return std::ranges::any_of(
                                           pattern._matchingCells,
                                           [&](BoardPos cell) { return _coming.Fits(pattern, tile->BoardPos - cell); });
                                   });
    };
    return std::ranges::any_of(
        _patterns, [&](const MatchPattern& pattern)
        { return std::ranges::find(higher, pattern._matchType) != higher.end() && canGrowInto(pattern); });
}

bool MatchCalculator::AreTilesAboveAtRest(const std::vector<Ref<Tile>>& tiles) const
{
    return std::ranges::all_of(tiles,
                               [](const Ref<Tile>& tile)
                               {
                                   // Only the tile directly above is asked, and a tile with none
                                   // above it passes.
                                   const Tile* above = Board::Instance->GetTileAbove(*tile);
                                   return !above || above->IsAtRest();
                               });
}
}
