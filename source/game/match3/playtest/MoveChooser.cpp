/*
 * Finds the move a simulated player makes: playable tiles are tried as a tap and as a swap with
 * their neighbours, and the move worth most wins. Worth is summed from the powerup a move forms,
 * the pieces it takes and the obstacles it hits, weighed by what the goals still need. Swaps are
 * tried on the real board, so the two pieces must be back in place before the next candidate is
 * looked at. The best move so far is kept in a chooser made for one search.
 */
#include "MoveChooser.h"

#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/matching/MatchCalculator.h"
#include "game/match3/obstacles/JellyManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

namespace Match3
{
namespace
{
// Measured in wanted pieces.
constexpr float WantedObstacle = 2;
constexpr float ObstacleInTheWay = 0.5f;
constexpr float FedPiece = 0.7f;  // a curtain, drill or map takes it
constexpr float AnyPiece = 0.05f; // of two equal moves, the one that stirs more
// Above zero, because Consider refuses a worth of 0, yet below what a single ordinary piece
// brings, so that nearly everything else goes first.
constexpr float LastResort = 0.01f;
constexpr float Together = 1.5f; // two powerups do more than one after the other

// An ordinary match forms nothing and gets 0 here. Its worth then comes from its tiles alone.
float ValueOfForming(MatchType type)
{
    switch (type)
    {
    case MatchType::ROCKET_VERTICAL:
    case MatchType::ROCKET_HORIZONTAL:
    case MatchType::HELICOPTER: return 2;
    case MatchType::BOMB: return 4;
    case MatchType::DISCO: return 7;
    default: return 0;
    }
}

bool IsWanted(GoalType goal, PieceType color)
{
    return goal != GoalType::NONE && GameModeBase::Instance->HasGoalRemaining(goal, color);
}

bool IsOnJelly(const Tile& tile)
{
    return JellyManager::Instance && JellyManager::Instance->HasTileWithJelly(&tile, true);
}

float ValueJelly(const Tile& tile)
{
    return !tile.HasObstacle() && IsWanted(GoalType::JELLY, PieceType::NONE) ? 1 : 0;
}

bool CanBePlayed(const Tile& tile)
{
    return tile.Piece && tile.Piece->IsInteractable() && !tile.ObstacleBlocksMatching();
}

// A piece may also be pushed into a cell that stays empty.
bool CanReceive(const Tile& tile)
{
    return tile.Piece ? CanBePlayed(tile)
                      : !tile.IsMissingTile && !tile.ObstacleBlocksFalling() && !tile.ObstacleBlocksMatching();
}

// Ducks and frogs come down when what is below them goes.
bool CarriesWantedPiece(const Tile& tile)
{
    for (const Tile* above = Board::Instance->GetTileAbove(tile); above && !above->ObstacleBlocksFalling();
         above = Board::Instance->GetTileAbove(*above))
        if (const Piece* piece = above->Piece;
            piece && piece->IsIndestructibleObstaclePiece() &&
            IsWanted(GoalsManager::GetPieceGoal(piece->GetPieceType()), PieceType::NONE))
            return true;
    return false;
}

// Goes by the distance from the powerup's cell, except for DISCO, which reaches a colour wherever
// it lies. HELICOPTER covers a cross of five cells. With a BombRadius of 2 the default case covers
// 5 by 5 cells: one at (2, 1) is reached, one at (3, 0) is not.
bool IsReached(PieceType powerup, BoardPos center, const Tile& tile, PieceType swappedColor)
{
    const BoardPos away = tile.BoardPos - center;
    switch (powerup)
    {
    case PieceType::ROCKET_HORIZONTAL: return away.Y == 0;
    case PieceType::ROCKET_VERTICAL: return away.X == 0;
    case PieceType::HELICOPTER: return std::abs(away.X) + std::abs(away.Y) <= 1;
    case PieceType::DISCO: return tile.Piece && tile.Piece->GetPieceType() == swappedColor;
    default: return std::max(std::abs(away.X), std::abs(away.Y)) <= GameModeBase::Instance->GameSettings->BombRadius;
    }
}

// What fills a cell or lies over its piece is hit by matches beside it.
bool IsHitFromBeside(const Obstacle& obstacle, PieceType color)
{
    const bool isReached = obstacle.BlocksFalling() || obstacle.GetObstacleLayer() == Obstacle::ObstacleLayer::TOP;
    return isReached && obstacle.CanBeHit() && obstacle.MindsMatchOf(color);
}
}

std::optional<Move> MoveChooser::Choose(Skill skill)
{
    // A newcomer passes over moves with powerups, so a board may hold nothing else for them. The
    // second search, as a plain player, then finds a move, and the result is empty only if that
    // fails too.
    const std::optional<Move> move = ChooseFor(skill);
    return move ? move : ChooseFor(Skill::PLAIN);
}

std::optional<Move> MoveChooser::ChooseFor(Skill skill)
{
    MoveChooser chooser;
    chooser._skill = skill;
    // Tossed once per search, so the whole board is judged in the same mood. For other skills no
    // random number is drawn.
    chooser._takesAny = skill == Skill::NEWCOMER && Random::Looks().Chance(0.5f);
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
    {
        if (!CanBePlayed(*tile))
            continue;
        chooser.ConsiderTap(*tile);
        // Two playable tiles are tried from both sides. A swap into an empty cell comes up only
        // from the side of the piece, since the empty tile is skipped above.
        for (const BoardPos step : Board::AdjacentOffsets)
            if (Tile* neighbour = Board::Instance->GetTile(tile->BoardPos + step))
                chooser.ConsiderSwap(*tile, *neighbour);
    }
    return chooser._move;
}

void MoveChooser::Consider(Move move, float worth)
{
    // Of equal moves the first one found stays. As _best starts at 0, a move that brings nothing
    // is never chosen.
    if (worth <= _best)
        return;
    _best = worth;
    _move = move;
}

void MoveChooser::ConsiderTap(Tile& tile)
{
    if (!tile.Piece->IsPowerup())
        return;
    if (_skill == Skill::NEWCOMER)
    {
        // The same range as for swaps in ConsiderSwap, so taps and matches have equal chances.
        if (_takesAny)
            Consider({tile.BoardPos, tile.BoardPos}, Random::Looks().Real(1, 2));
        return;
    }
    const PieceType type = tile.Piece->GetPieceType();
    // A tapped disco ball has no partner to name its colour, so its reach cannot be valued, and it
    // gets a token worth instead.
    const bool isBetterSwapped = type == PieceType::DISCO;
    Consider({tile.BoardPos, tile.BoardPos}, isBetterSwapped ? LastResort : ValuePowerup(type, tile, PieceType::NONE));
}

void MoveChooser::ConsiderSwap(Tile& from, Tile& to)
{
    // Only to is tested here. The caller has made sure that from holds a playable piece, so it can
    // be used unchecked below.
    if (!CanReceive(to) || !Match3HandlePlayerClicks::AreSwappable(from, to))
        return;
    const PieceType moved = from.Piece->GetPieceType();
    const PieceType other = to.Piece ? to.Piece->GetPieceType() : PieceType::NONE;
    if (_skill == Skill::NEWCOMER && (Piece::IsPowerup(moved) || Piece::IsPowerup(other)))
        return;

    // The pieces change places for the length of a question.
    std::swap(from.Piece, to.Piece);
    float worth = 0;
    for (const SharedMatch& match : MatchCalculator::Instance->CalcMatchesIncluding({&from, &to}))
        worth += ValueMatch(*match, IsOnJelly(from) || IsOnJelly(to));
    // The pieces have changed places: the partner now stands in from and the moved piece in to.
    // Each powerup is therefore valued at the cell where it would go off, with the other piece as
    // its partner.
    if (Piece::IsPowerup(other))
        worth += ValuePowerup(other, from, moved);
    if (Piece::IsPowerup(moved))
        worth += ValuePowerup(moved, to, other);
    // The factor applies to the whole sum: two powerups worth 3 and 4 make 10.5.
    if (Piece::IsPowerup(moved) && Piece::IsPowerup(other))
        worth *= Together;
    // Undoes the trial. A return between the two exchanges would leave the real board changed.
    std::swap(from.Piece, to.Piece);
    // The dice replace the true worth, so a large match counts no more than a small one. A swap
    // worth nothing stays out.
    if (_takesAny && worth > 0)
        worth = Random::Looks().Real(1, 2);
    Consider({from.BoardPos, to.BoardPos}, worth);
}

// Adds up the cells in reach, the powerup's own among them. Obstacles are asked without a colour,
// so those that can be hit count whichever colours they mind.
float MoveChooser::ValuePowerup(PieceType type, const Tile& tile, PieceType swappedColor)
{
    float worth = type == PieceType::HELICOPTER ? WantedObstacle : 0; // it finds itself something useful
    const bool bringsJelly = IsOnJelly(tile);
    Obstacles counted;
    for (const Ref<Tile>& other : Board::Instance->GetAllTiles())
        if (!other->IsMissingTile && IsReached(type, tile.BoardPos, *other, swappedColor))
            worth += ValuePiece(*other) + ValueObstacles(*other, std::nullopt, counted) +
                     ValueSpecialPiece(*other, type) + (bringsJelly ? ValueJelly(*other) : 0);
    return worth;
}

float MoveChooser::ValueMatch(const Match& match, bool bringsJelly)
{
    // ConsiderSwap adds the worth of a used powerup itself. Counting it here too would double it.
    if (match.MyMatchType == MatchType::POWERUP_USED)
        return 0;
    float worth = ValueOfForming(match.MyMatchType);
    // One tile with jelly is enough for the whole match to carry it on to its other tiles.
    bringsJelly =
        bringsJelly || std::ranges::any_of(match.Tiles, [](const Ref<Tile>& tile) { return IsOnJelly(*tile); });
    // Needs a match with at least one tile, and a piece on the first. That piece's colour is what
    // the neighbours are hit by.
    const PieceType color = match.Tiles.front()->Piece->GetPieceType();
    // A cell that touches two tiles of the match is listed once. Obstacles are guarded by counted,
    // but a special piece would otherwise be added twice.
    std::vector<const Tile*> beside;
    Obstacles counted;
    for (const Ref<Tile>& tile : match.Tiles)
    {
        worth +=
            ValuePiece(*tile) + ValueObstacles(*tile, std::nullopt, counted) + (bringsJelly ? ValueJelly(*tile) : 0);
        for (const Ref<Tile>& neighbour : Board::Instance->GetAdjacentTiles(*tile))
            if (!match.Contains(*neighbour) && std::ranges::find(beside, neighbour.Get()) == beside.end())
                beside.push_back(neighbour);
    }
    for (const Tile* tile : beside)
        worth += ValueObstacles(*tile, color, counted) + ValueSpecialPiece(*tile, color);
    return worth;
}

// A wanted piece that a collector also takes and that holds up a wanted duck is worth 1 + 0.7 + 1
// = 2.7. An ordinary one is worth 0.05. Obstacle pieces give 0, as ValueSpecialPiece deals with
// them.
float MoveChooser::ValuePiece(const Tile& tile)
{
    if (!tile.Piece || tile.Piece->IsObstaclePiece())
        return 0;
    const PieceType type = tile.Piece->GetPieceType();
    float worth = IsWanted(GoalsManager::GetPieceGoal(type), PieceType::NONE) ? 1 : AnyPiece;
    if (PieceCollectionManager::Instance->GetCollectableTotalRemaining(type))
        worth += FedPiece;
    return CarriesWantedPiece(tile) ? worth + 1 : worth;
}

// A vase, a lantern, ... that this colour or powerup hits.
float MoveChooser::ValueSpecialPiece(const Tile& tile, PieceType hitBy)
{
    const Piece* piece = tile.Piece;
    // Ordinary pieces get no variant and so end at 0 below.
    const PieceVariant* variant = piece && piece->IsObstaclePiece() ? piece->GetCurrentPieceVariant() : nullptr;
    if (!variant || !variant->CanBeHit() || !variant->IsValidMatch(hitBy) || tile.ObstacleBlocksMatching())
        return 0;
    const PieceType type = piece->GetPieceType();
    const bool isWanted = IsWanted(GoalsManager::GetPieceGoal(type), piece->GetColorType()) ||
                          PieceCollectionManager::Instance->GetCollectableTotalRemaining(type);
    return isWanted ? WantedObstacle : ObstacleInTheWay;
}

float MoveChooser::ValueObstacles(const Tile& tile, std::optional<PieceType> colorBeside, Obstacles& counted)
{
    float worth = 0;
    for (const Ref<Obstacle>& obstacle : tile.GetObstacles())
    {
        const bool isMinded = !colorBeside || IsHitFromBeside(*obstacle, *colorBeside);
        // The insertion comes last on purpose: an obstacle that is not hit from one tile is not
        // recorded, and can still count from another.
        if (!obstacle->CanBeHit() || !isMinded || !counted.insert(obstacle).second)
            continue;
        // Mailboxes, magic hats and their like give what a goal needs until they close.
        if (obstacle->CanAlwaysBeTargetedByHelicopters() ||
            IsWanted(GoalsManager::GetObstacleGoal(obstacle->GetObstacleType()), obstacle->GetColorType()))
            worth += WantedObstacle;
        else if (obstacle->BlocksFalling())
            worth += ObstacleInTheWay;
    }
    return worth;
}
}
