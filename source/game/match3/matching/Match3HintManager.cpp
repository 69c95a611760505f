/*
 * Waits until the board is quiet, then searches for moves and shows them in turn. RunHints either
 * resets everything or starts the routine ShowHints, and _currentState tells whether that is under
 * way. CalculateHints collects finds in _hints through AddPowerupHints, AddMoves and AddFormation;
 * BuildHintsToShow chooses from them into _hintsToShow, through which _currIndex walks. Reset
 * stops the routine and clears both lists, so that the next search starts from nothing.
 */
#include "Match3HintManager.h"

#include "MatchCalculator.h"
#include "MoveSearch.h"
#include "engine/core/Random.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeMatch3.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Match3::Match3HintManager)

namespace Match3
{
namespace
{
// NORMAL has to be last: a formation found for the same tile then keeps plain matches out in
// AddMoves.
constexpr MatchType BestFirst[] = {MatchType::DISCO,           MatchType::BOMB,       MatchType::ROCKET_HORIZONTAL,
                                   MatchType::ROCKET_VERTICAL, MatchType::HELICOPTER, MatchType::NORMAL};

bool IsMove(const HintInfo& hint)
{
    return hint.HintCategory == HintCategories::NORMAL || hint.HintCategory == HintCategories::FORMATION;
}

Directions GetOpposite(Directions direction)
{
    switch (direction)
    {
    case Directions::UP: return Directions::DOWN;
    case Directions::DOWN: return Directions::UP;
    case Directions::LEFT: return Directions::RIGHT;
    case Directions::RIGHT: return Directions::LEFT;
    default: return Directions::NONE;
    }
}

bool ContainsAll(const std::vector<Ref<Tile>>& tiles, const std::vector<Ref<Tile>>& wanted)
{
    return std::ranges::all_of(wanted,
                               [&](const Ref<Tile>& tile) { return std::ranges::find(tiles, tile) != tiles.end(); });
}
}

// --- When to show -----------------------------------------------------------------------------------------------------

void Match3HintManager::RunHints()
{
    // One frame that isn't quiet is enough to reset, and the first wait then starts over in full.
    if (!AreHintsWanted() || !IsQuiet())
        return Reset();
    // In any other state the routine is already running; a second one would share its lists and
    // index.
    if (_currentState == HintState::NONE)
        StartRoutine(ShowHints());
}

bool Match3HintManager::AreHintsWanted()
{
    // Without a ProgressionHandler, the mode's own switch decides alone.
    return GameModeMatch3::Instance->HintSystemEnabled &&
           (!Common::ProgressionHandler::Exists() || Common::ProgressionHandler::Instance()->GetHintsEnabled());
}

bool Match3HintManager::IsQuiet()
{
    const Board& board = *Board::Instance;
    const bool isTaught = TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
    return !isTaught && HandlePlayerClicks::Instance->IsAtRest() && !board.BoardView->HasExplodingObstacles() &&
           board.IsBoardAtRest();
}

void Match3HintManager::Reset()
{
    // RunHints comes here in each frame while the board moves, so there must be nothing to do when
    // no hint is under way.
    if (_currentState == HintState::NONE)
        return;
    StopRoutines();
    // The stopped routine no longer reaches its own Hide, so a hint on display is taken down here,
    // before its list is cleared. In the two waiting states none is on display.
    if (_currentState == HintState::SHOWING)
        Hide(_hintsToShow[_currIndex]);
    _currentState = HintState::NONE;
    _currIndex = 0;
    _hints.clear();
    _hintsToShow.clear();
}

Routine Match3HintManager::ShowHints()
{
    _currentState = HintState::INITIAL_WAIT;
    co_await Seconds{_hintDuration};
    // Searched only after the first wait, so a player who moves sooner costs no search.
    CalculateHints();
    // The list doesn't change within the loop, so it ends by itself only if nothing was found;
    // then the state returns to NONE and RunHints can begin another wait. Otherwise Reset ends it.
    while (!_hintsToShow.empty())
    {
        _currentState = HintState::SHOWING;
        Show(_hintsToShow[_currIndex]);
        co_await Seconds{_hintDuration};
        Hide(_hintsToShow[_currIndex]);
        _currentState = HintState::WAITING;
        // Goes round: of three hints, index 2 is followed by 0, and a single hint is shown again
        // and again.
        _currIndex = (_currIndex + 1) % _hintsToShow.size();
        co_await Seconds{_hintDuration};
    }
    _currentState = HintState::NONE;
}

// --- Showing ----------------------------------------------------------------------------------------------------------

// The outline is the shape as it will be, the pieces that glow are those that will match.
void Match3HintManager::Show(const HintInfo& hint)
{
    // For a move, Tiles holds both the piece to move and its goal. If the piece at (2, 1) goes to
    // (2, 0) to join (0, 0) and (1, 0), the outline runs around the three cells in row 0, while
    // (0, 0), (1, 0) and (2, 1) glow.
    std::vector<Ref<Tile>> outline = hint.Tiles;
    if (IsMove(hint))
    {
        std::erase(outline, hint.MatchingTile);
        for (const Ref<Tile>& tile : hint.Tiles)
            if (tile != hint.SwapTile)
                tile->TogglePieceHighlight(true);
    }
    for (const Ref<Tile>& tile : outline)
        tile->BuildHintBorders(outline);

    const Directions direction = GetDirections(hint);
    if (hint.HintCategory == HintCategories::COMBO)
    {
        // The second powerup gets the opposite direction, so each shimmies towards the other.
        hint.Tiles[0]->ShimmyPiece(direction);
        hint.Tiles[1]->ShimmyPiece(GetOpposite(direction));
    }
    else if (hint.MatchingTile)
        hint.MatchingTile->ShimmyPiece(direction);
}

void Match3HintManager::Hide(const HintInfo& hint)
{
    for (const Ref<Tile>& tile : hint.Tiles)
        if (tile) // a retry takes the board away
            tile->TurnOffHintEffects();
}

Directions Match3HintManager::GetDirections(const HintInfo& info)
{
    // A lone powerup has a single tile, so Tiles[1] must not be read for it.
    if (info.HintCategory == HintCategories::STANDALONE_BURST)
        return Directions::NONE;
    const BoardPos from = IsMove(info) ? info.MatchingTile->BoardPos : info.Tiles[0]->BoardPos;
    const BoardPos to = IsMove(info) ? info.SwapTile->BoardPos : info.Tiles[1]->BoardPos;
    if (from.X != to.X)
        return to.X < from.X ? Directions::LEFT : Directions::RIGHT;
    return to.Y < from.Y ? Directions::DOWN : Directions::UP;
}

// --- Searching --------------------------------------------------------------------------------------------------------

void Match3HintManager::CalculateHints()
{
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
    {
        if (tile->ObstacleBlocksMatching() || !MoveSearch::IsInPlay(*tile))
            continue;
        if (tile->Piece->IsPowerup())
        {
            AddPowerupHints(*tile);
            continue;
        }
        // Each cell of a pattern is tried with this tile, so a pattern of four cells makes four
        // searches here.
        for (const MatchType type : BestFirst)
            for (const MatchPattern& pattern : MatchCalculator::Instance->GetAllPatterns())
                if (pattern._matchType == type)
                    for (std::size_t cell = 0; cell < pattern._matchingCells.size(); ++cell)
                        AddMoves(MoveSearch(pattern, tile->BoardPos, cell), type);
    }
    BuildHintsToShow();
}

// Each pair is found from its left or lower half only.
void Match3HintManager::AddPowerupHints(Tile& tile)
{
    const auto isDisco = [](const Tile& one) { return one.Piece->GetPieceType() == PieceType::DISCO; };
    bool isAlone = true;
    // A powerup on any side clears isAlone, though the pair is stored only when the other lies
    // above or to the right. With powerups at (1, 1) and (2, 1), the first stores the combo, and
    // the second stores nothing but isn't taken for a lone one.
    for (const BoardPos offset : Board::AdjacentOffsets)
    {
        Tile* other = Board::Instance->GetTile(tile.BoardPos + offset);
        if (!other || other->ObstacleBlocksMatching() || !MoveSearch::IsInPlay(*other) || !other->Piece->IsPowerup())
            continue;
        isAlone = false;
        if (offset == Up || offset == Right)
            _hints.push_back({{&tile, other}, HintCategories::COMBO, isDisco(tile) || isDisco(*other), {}, {}, {}});
    }
    if (isAlone)
        _hints.push_back({{&tile}, HintCategories::STANDALONE_BURST, false, {}, {}, {}});
}

void Match3HintManager::AddMoves(const MoveSearch& shape, MatchType matchType)
{
    const bool isFormation = Match::IsBurstMatchType(matchType);
    // A plain match is dropped once a combo or a formation is known; those found earlier stay in
    // _hints.
    if (shape.GetColor() == PieceType::NONE || shape.IsComplete() ||
        (!isFormation && (Has(HintCategories::COMBO) || Has(HintCategories::FORMATION))))
        return;
    Tile* swapTile = shape.GetSwapTile();
    if (!swapTile)
        return;
    // Each side from which a fitting piece can come makes a hint of its own.
    for (const BoardPos offset : Board::AdjacentOffsets)
    {
        if (!shape.CanComeFrom(shape.GetPlace() + offset))
            continue;
        Tile* matchingTile = Board::Instance->GetTile(shape.GetPlace() + offset);
        // The piece to move and its goal are added to the tiles, since Show and the comparison in
        // AddFormation need them there.
        HintInfo hint{shape.GetOtherTiles(), HintCategories::NORMAL, false, matchingTile, swapTile, matchType};
        hint.Tiles.emplace_back(matchingTile);
        hint.Tiles.emplace_back(swapTile);
        if (!isFormation)
            _hints.push_back(std::move(hint));
        else
            AddFormation(std::move(hint));
    }
}

// Of shapes that lie in each other only the largest is shown.
void Match3HintManager::AddFormation(HintInfo hint)
{
    hint.HintCategory = HintCategories::FORMATION;
    hint.ContainsDisco = hint.MatchType == MatchType::DISCO;
    const auto isFormation = [](const HintInfo& known) { return known.HintCategory == HintCategories::FORMATION; };
    // Equal sets count as contained too, so a shape found again from another of its cells isn't
    // stored twice. If A, B, C and D are known, a new A, B and C is dropped.
    if (std::ranges::any_of(_hints, [&](const HintInfo& known)
                            { return isFormation(known) && ContainsAll(known.Tiles, hint.Tiles); }))
        return;
    // The other way round, a new A, B, C and D removes a known A, B and C.
    std::erase_if(_hints,
                  [&](const HintInfo& known) { return isFormation(known) && ContainsAll(hint.Tiles, known.Tiles); });
    _hints.push_back(std::move(hint));
}

bool Match3HintManager::Has(HintCategories category) const
{
    return std::ranges::find(_hints, category, &HintInfo::HintCategory) != _hints.end();
}

// Combinations first, then the best kind among the others; each kind in any order, but disco balls lead.
void Match3HintManager::BuildHintsToShow()
{
    // Copies one category out of _hints, which stays whole for the calls of Has below.
    const auto show = [&](HintCategories category)
    {
        std::vector<HintInfo> hints;
        std::ranges::copy_if(_hints, std::back_inserter(hints),
                             [&](const HintInfo& hint) { return hint.HintCategory == category; });
        Random::Looks().Shuffle(hints);
        // Done after the shuffle, which would otherwise move it away again. Only the first disco
        // found is brought forward.
        if (const auto disco = std::ranges::find(hints, true, &HintInfo::ContainsDisco); disco != hints.end())
            std::iter_swap(hints.begin(), disco);
        std::ranges::move(hints, std::back_inserter(_hintsToShow));
    };
    show(HintCategories::COMBO);
    // Just one further category is shown: one combo, two formations and three plain moves give a
    // list of three, the combo and then the formations.
    for (const HintCategories category :
         {HintCategories::FORMATION, HintCategories::NORMAL, HintCategories::STANDALONE_BURST})
        if (Has(category))
            return show(category);
}
}
