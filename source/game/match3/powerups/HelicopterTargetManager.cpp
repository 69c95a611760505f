/*
 * Picks what a helicopter should strike and records the choice in BurstsDataManager, which the
 * managers share. GetTarget keeps a previous target that still holds; otherwise it filters the
 * board's tiles, groups them by score and walks the groups from the highest down until one yields
 * a valid target, which it reserves. Those reservations lower later scores and can rule a target
 * out, which steers other helicopters elsewhere. With a ferried powerup, a tile is worth the sum
 * of the tiles that powerup would reach. Init must run first, because scoring and reserving use
 * the helicopter it stores.
 */
#include "HelicopterTargetManager.h"

#include "BurstsDataManager.h"
#include "Helicopter.h"

#include "game/match3/board/Board.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::HelicopterTargetManager)

namespace Match3
{
namespace
{
// Added on top of the normal value, so a priority tile worth 3 scores 1003 and outranks ordinary
// tiles as long as those stay below 1000.
constexpr int HighestPriorityBonus = 1000;

bool HasGoalRemaining(GoalType goal, PieceType color)
{
    return GameModeBase::Instance && GameModeBase::Instance->HasGoalRemaining(goal, color);
}

std::size_t CountRemainingGoals()
{
    // No game mode and no goal list both count as 0, so the tests for exactly one remaining goal
    // fail in either case.
    const auto goals = GameModeBase::Instance ? GameModeBase::Instance->GetRemainingGoals() : std::nullopt;
    return goals ? goals->size() : 0;
}

std::optional<int> GetCollectableRemaining(PieceType type)
{
    const PieceCollectionManager* collection = PieceCollectionManager::Instance;
    return collection ? collection->GetCollectableTotalRemaining(type) : std::nullopt;
}

BurstsDataManager& Bursts()
{
    return *BurstsDataManager::Instance;
}
}

HelicopterTargetManager::DetailedTarget::DetailedTarget(Match3::Tile& tile) : Tile(&tile), IsBurstTarget(true) {}

HelicopterTargetManager::DetailedTarget::DetailedTarget(HelicopterTargetManager::PrimaryTargetType type,
                                                        Match3::Tile& tile, Match3::Piece* piece,
                                                        Match3::Obstacle* obstacle)
    : Tile(&tile), Piece(piece), Obstacle(obstacle), IsMovingTarget(piece), IsBurstTarget(!piece && !obstacle),
      PrimaryTargetType(type)
{
}

// A target made for a piece or obstacle is gone once both references are empty; a burst target
// needs only its tile. The call also clears IsMovingTarget on a target that is gone.
bool HelicopterTargetManager::DetailedTarget::HasNoDetails()
{
    const bool isGone = !IsBurstTarget && !Piece && !Obstacle;
    if (isGone)
        IsMovingTarget = false;
    return isGone;
}

// PowerupToFerry is read here, so it must be set on the helicopter before this call; scoring and
// reserving use the stored value.
void HelicopterTargetManager::Init(Helicopter& helicopter, bool spreadJelly)
{
    _helicopter = &helicopter;
    _powerupToFerry = helicopter.PowerupToFerry;
    _spreadJelly = spreadJelly;
}

HelicopterTargetManager::Target HelicopterTargetManager::GetTarget(const Target& previousTarget)
{
    // A target that passes the recheck still has its reservation, so it is returned without
    // calling Reserve again, which would count it twice.
    if (previousTarget && IsValidTarget(*previousTarget, true))
        return previousTarget;

    const bool onlyGrassRemains =
        (HasGoalRemaining(GoalType::GRASS, PieceType::NONE) || HasGoalRemaining(GoalType::GRASS, PieceType::PURPLE)) &&
        CountRemainingGoals() == 1;
    // Sorted from high to low. Scores of zero or less are kept as well, so a tile without any goal
    // value can still serve as a last resort.
    std::map<int, Targets, std::greater<>> targetsByScore;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
    {
        if (!IsCandidate(*tile, onlyGrassRemains))
            continue;
        PrimaryTargetType type = PrimaryTargetType::NONE;
        const std::optional<int> score = ScoreTile(*tile, type);
        if (!score)
            continue;
        Targets& targets = targetsByScore[*score];
        if (type == PrimaryTargetType::OBSTACLE)
            targets.push_back(std::make_shared<DetailedTarget>(type, *tile, nullptr, tile->GetObstacleOnTop()));
        else if (type == PrimaryTargetType::PIECE)
            targets.push_back(std::make_shared<DetailedTarget>(type, *tile, tile->Piece, nullptr));
        else
            targets.push_back(std::make_shared<DetailedTarget>(*tile));
    }

    // A group whose tiles all fail validation yields null, and the next lower score gets its turn.
    // The result is null only when every group fails.
    for (const auto& [score, targets] : targetsByScore)
        if (Target target = FindTarget(targets))
        {
            Reserve(*target);
            return target;
        }
    return nullptr;
}

HelicopterTargetManager::Target HelicopterTargetManager::FindTarget(const Targets& targets) const
{
    const Target target = ChooseRandomValidTarget(targets);
    return target ? GetInternalPriorityTarget(target, targets) : nullptr;
}

// --- Reservations ---------------------------------------------------------------------------------------------------

void HelicopterTargetManager::Reserve(const DetailedTarget& target)
{
    if (target.PrimaryTargetType == PrimaryTargetType::OBSTACLE)
        Bursts().AddHelicopterTarget(target.Obstacle, _helicopter);
    else if (target.PrimaryTargetType == PrimaryTargetType::PIECE)
        Bursts().AddHelicopterTarget(target.Piece, _helicopter);
    else
        Bursts().AddHelicopterTarget(target.Tile, PieceType::NONE);
    // The target tile was counted just above; this adds the other tiles the ferried powerup will
    // reach, so that later scores for them drop too.
    if (_powerupToFerry != PieceType::NONE)
        AdjustTileBurstTargets(target.Tile->BoardPos, true);
}

// Undoes only the entry for the target itself. The surrounding tiles that Reserve counted for a
// ferried powerup need AdjustTileBurstTargets with increment false and the same origin.
void HelicopterTargetManager::Release(const DetailedTarget& target)
{
    if (target.PrimaryTargetType == PrimaryTargetType::OBSTACLE)
        Bursts().RemoveHelicopterTarget(target.Obstacle, _helicopter);
    else if (target.PrimaryTargetType == PrimaryTargetType::PIECE)
        Bursts().RemoveHelicopterTarget(target.Piece, _helicopter);
    else
        Bursts().RemoveHelicopterTarget(target.Tile, PieceType::NONE);
}

void HelicopterTargetManager::AdjustTileBurstTargets(BoardPos origin, bool increment)
{
    for (const Ref<Tile>& tile : GetTilesOfPowerup(origin))
    {
        // Reserve and Release handle the origin themselves, so counting it here would enter it
        // twice.
        if (tile->BoardPos == origin)
            continue;
        if (increment)
            Bursts().AddHelicopterTarget(tile, PieceType::NONE);
        else
            Bursts().RemoveHelicopterTarget(tile, PieceType::NONE);
    }
}

std::vector<Ref<Tile>> HelicopterTargetManager::GetTilesOfPowerup(BoardPos origin) const
{
    const Board& board = *Board::Instance;
    std::vector<Ref<Tile>> tiles;
    if (_powerupToFerry == PieceType::ROCKET_VERTICAL)
        tiles = board.GetColumnOfTiles(origin.X);
    else if (_powerupToFerry == PieceType::ROCKET_HORIZONTAL)
        tiles = board.GetRowOfTiles(origin.Y);
    else if (_powerupToFerry == PieceType::BOMB)
    {
        // A radius of 2 gives a square of 5 by 5, so up to 25 tiles around the origin.
        const int radius = GameModeBase::Instance->GameSettings->BombRadius;
        for (int x = origin.X - radius; x <= origin.X + radius; ++x)
            for (int y = origin.Y - radius; y <= origin.Y + radius; ++y)
                tiles.emplace_back(board.GetTile(x, y));
    }
    // Near the edge the square can ask for positions without a tile. Callers dereference the
    // results unchecked, so the nulls must go.
    std::erase_if(tiles, [](const Ref<Tile>& tile) { return !tile; });
    return tiles;
}

// --- What a tile is worth -------------------------------------------------------------------------------------------

bool HelicopterTargetManager::IsCandidate(const Tile& tile, bool onlyGrassRemains) const
{
    // A tile with neither piece nor obstacle is worth a visit only when the helicopter spreads
    // jelly.
    if (tile.IsMissingTile || (!tile.Piece && !tile.HasObstacle() && !_spreadJelly))
        return false;
    // An indestructible piece gains nothing from a strike, unless an obstacle that blocks matching
    // lies on its tile and can take the hit instead.
    if (tile.Piece && tile.Piece->IsIndestructibleObstaclePiece() && !tile.ObstacleBlocksMatching())
        return false;
    const Obstacle* top = tile.GetObstacleOnTop();
    if (top && !top->CanBeHit())
        return false;
    // The player's own powerups are left alone, unless they stand in the way.
    const bool isInTheWay = (top && top->IsStruckDespitePowerup()) || (onlyGrassRemains && tile.HasObstacle()) ||
                            HasHighestPriorityTarget(tile);
    return !tile.Piece || !tile.Piece->IsPowerup() || isInTheWay;
}

// Looks at every obstacle on the tile, not just the top one, so a priority obstacle counts even
// when it is buried.
bool HelicopterTargetManager::HasHighestPriorityTarget(const Tile& tile)
{
    return (tile.Piece && Bursts().HasHighPriorityHelicopterPiece(tile.Piece->GetPieceType())) ||
           std::ranges::any_of(tile.GetObstacles(), [](const Ref<Obstacle>& obstacle)
                               { return Bursts().HasHighPriorityHelicopterObstacle(obstacle->GetObstacleType()); });
}

std::optional<int> HelicopterTargetManager::ScoreTile(const Tile& tile, PrimaryTargetType& type) const
{
    const int bonus = HasHighestPriorityTarget(tile) ? HighestPriorityBonus : 0;
    // With a ferried powerup the tile is only the centre of the blast: the proximity penalty does
    // not apply, and no tile is rejected here.
    if (_powerupToFerry != PieceType::NONE)
    {
        type = PrimaryTargetType::TILE;
        return bonus + GetPowerupValue(tile.BoardPos);
    }
    const std::optional<int> value = GetValueOfSingleTile(tile, type);
    if (!value)
        return std::nullopt;
    const int score = bonus + *value;
    const int lowered = score - GetProximityPenalty(tile.BoardPos);
    // A tile with some value never drops below 1 through proximity, which keeps it ahead of
    // worthless ones. With a penalty of 2, a score of 5 becomes 3 and a score of 1 stays 1, while
    // 0 becomes -2.
    return score >= 1 ? std::max(lowered, 1) : lowered;
}

// A flight to the next column looks like none.
int HelicopterTargetManager::GetProximityPenalty(BoardPos pos) const
{
    const BoardPos start = _helicopter->BoardPos;
    // From a start at (4, 5), column 6 costs nothing. In columns 3 to 5, row 3 and lower cost 1,
    // and row 4 and higher cost 2.
    if (std::abs(pos.X - start.X) > 1)
        return 0;
    return pos.Y < start.Y - 1 ? 1 : 2;
}

// The type is both input and output. A caller that passes TILE gets it back unchanged, and the
// value is then lowered by the helicopters aiming at the tile rather than at its piece or
// obstacle.
std::optional<int> HelicopterTargetManager::GetValueOfSingleTile(const Tile& tile, PrimaryTargetType& type) const
{
    if (tile.IsMissingTile)
        return std::nullopt;
    int pieceValue = 0;
    if (const Piece* piece = tile.Piece)
    {
        const bool canBeStruck = piece->IsValidPowerupTarget() && piece->CanBeHit();
        if (!canBeStruck && !piece->IsPowerup() && !tile.ObstacleBlocksMatching())
            return std::nullopt;
        pieceValue = GetPieceValue(tile);
    }
    // The obstacle counts only when the piece is worth nothing, so a tile never earns both values.
    const int obstacleValue = pieceValue <= 0 && tile.HasObstacle() ? GetObstacleValue(tile) : 0;
    int value = pieceValue + obstacleValue;

    if (_spreadJelly && !tile.HasObstacle() && HasGoalRemaining(GoalType::JELLY, PieceType::NONE) &&
        !JellyManager::Instance->HasTileWithJelly(&tile, false))
    {
        value += BASE_GOAL_VALUE;
        type = PrimaryTargetType::TILE;
    }
    else if (type != PrimaryTargetType::TILE)
        type = value > 0 && pieceValue <= obstacleValue ? PrimaryTargetType::OBSTACLE : PrimaryTargetType::PIECE;
    return DevalueMultiTarget(type, tile, value);
}

int HelicopterTargetManager::GetPieceValue(const Tile& tile) const
{
    // The obstacle takes the hit before the piece does; returning 0 lets GetValueOfSingleTile
    // count the obstacle instead.
    if (_powerupToFerry != PieceType::NONE && tile.ObstacleBlocksMatching())
        return 0;
    const Piece& piece = *tile.Piece;
    const PieceType type = piece.GetPieceType();
    if (piece.GetShapeOffsets().size() > 1 || (piece.IsObstaclePiece() && !piece.IsIndestructibleObstaclePiece()))
        return BASE_GOAL_VALUE;
    if (HasGoalRemaining(GoalsManager::GetPieceGoal(type), piece.GetColorType()))
        return BASE_GOAL_VALUE;
    // With 3 still needed, a third helicopter finds value here while 2 are aiming, but a fourth
    // does not.
    if (const auto needed = GetCollectableRemaining(type);
        needed && Bursts().GetNumHelicoptersTargetingColor(type) < *needed)
        return BASE_GOAL_VALUE;

    // Whatever clears the way of a duck brings it down.
    for (const Tile* above = Board::Instance->GetTileAbove(tile); above; above = Board::Instance->GetTileAbove(*above))
    {
        // Nothing above this obstacle can fall past it, so clearing the tile below would not help
        // a piece higher up.
        if (above->GetTopFallBlockingObstacle())
            return 0;
        const Piece* upper = above->Piece;
        if (upper && upper->IsIndestructibleObstaclePiece() &&
            HasGoalRemaining(GoalsManager::GetPieceGoal(upper->GetPieceType()), upper->GetColorType()))
            return BASE_GOAL_VALUE;
    }
    return 0;
}

int HelicopterTargetManager::GetObstacleValue(const Tile& tile) const
{
    const Obstacle* top = tile.GetObstacleOnTop();
    if (!top || !top->CanBeHit() || !top->IsWorthAHelicopter())
        return 0;
    const bool isLastGrass = GoalsManager::GetObstacleGoal(top->GetObstacleType()) == GoalType::GRASS &&
                             HasGoalRemaining(GoalType::GRASS, top->GetColorType()) && CountRemainingGoals() == 1;
    return isLastGrass && tile.Piece && !tile.Piece->IsPowerup() ? 2 * BASE_GOAL_VALUE : BASE_GOAL_VALUE;
}

// Each helicopter already aiming takes 1 off: a value of 3 with two on the way becomes 1.
// Obstacles and piece variants can opt out and keep their full value.
int HelicopterTargetManager::DevalueMultiTarget(PrimaryTargetType type, const Tile& tile, int value) const
{
    const Piece* piece = tile.Piece;
    const PieceVariant* variant = piece ? piece->GetCurrentPieceVariant() : nullptr;
    Obstacle* top = tile.GetObstacleOnTop();
    switch (type)
    {
    case PrimaryTargetType::OBSTACLE:
        return !top || top->DoesDevalueHelicopterMultiTarget() ? value - Bursts().GetNumHelicoptersTargeting(top)
                                                               : value;
    case PrimaryTargetType::PIECE:
        return !variant || variant->DoesDevalueHelicopterMultiTarget()
                   ? value - Bursts().GetNumHelicoptersTargeting(tile.Piece)
                   : value;
    case PrimaryTargetType::TILE: return value - Bursts().GetNumHelicoptersTargeting(const_cast<Tile*>(&tile));
    default: return value;
    }
}

int HelicopterTargetManager::GetPowerupValue(BoardPos boardPos) const
{
    int sum = 0;
    // Starting as TILE, the type stays so for the whole loop, and each tile is devalued by its own
    // count. Tiles without a value add 0 instead of spoiling the sum.
    PrimaryTargetType type = PrimaryTargetType::TILE;
    for (const Ref<Tile>& tile : GetTilesOfPowerup(boardPos))
        sum += GetValueOfSingleTile(*tile, type).value_or(0);
    return sum;
}

// --- Is there still something to strike? ----------------------------------------------------------------------------

bool HelicopterTargetManager::IsValidTarget(DetailedTarget& target, bool isRecheck) const
{
    if (target.HasNoDetails() || !target.Tile)
        return false;
    // Adds up the hits the tile can still absorb and the helicopters already coming for them. With
    // 3 hits needed and 2 aiming there is room for one more; with 3 aiming there is not.
    int hitsNeeded = 0;
    int numAiming = 0;
    bool isColorTaken = false;
    if (Piece* piece = target.Piece)
    {
        const bool canBeStruck =
            piece->IsValidPowerupTarget() && piece->CanBeHit() && !piece->IsIndestructibleObstaclePiece();
        if (!canBeStruck && !target.Tile->ObstacleBlocksMatching())
            return false;
        if (canBeStruck && piece->IsObstaclePiece())
            hitsNeeded += piece->GetCurrentPieceVariant()->HitsRemaining;
        const auto needed = GetCollectableRemaining(piece->GetPieceType());
        // Read only on a recheck, after the target was reserved, hence the strict comparison: with
        // 3 needed, 3 aiming is still fine and 4 is too many.
        isColorTaken = needed && Bursts().GetNumHelicoptersTargetingColor(piece->GetPieceType()) > *needed;
        numAiming += Bursts().GetNumHelicoptersTargeting(piece);
    }

    bool isAlwaysGood = false;
    for (const Ref<Obstacle>& obstacle : target.Tile->GetObstacles())
    {
        if (!obstacle->CanBeHit())
            continue;
        // Changes the target: it ends up with the last obstacle that can be hit, or the first that
        // is always a good target. GetInternalPriorityTarget relies on this, even for targets
        // chosen for their piece.
        target.Obstacle = obstacle;
        isAlwaysGood = obstacle->CanAlwaysBeTargetedByHelicopters();
        if (isAlwaysGood)
            break;
        hitsNeeded += obstacle->GetHitsOnTile();
        numAiming += Bursts().GetNumHelicoptersTargeting(obstacle);
    }

    const PrimaryTargetType type = target.PrimaryTargetType;
    // A recheck does not weigh hits against helicopters; beyond the checks above, it only asks
    // whether the reservation still stands.
    if (isRecheck)
    {
        if (isColorTaken)
            return false;
        if (type == PrimaryTargetType::OBSTACLE)
            return Bursts().IsHelicopterTargeting(target.Obstacle, _helicopter);
        if (type == PrimaryTargetType::PIECE)
            return Bursts().IsHelicopterTargeting(target.Piece, _helicopter);
        return type == PrimaryTargetType::TILE && Bursts().ContainsHelicopterTarget(target.Tile);
    }

    const bool wantsJelly = type == PrimaryTargetType::TILE && !target.Obstacle && _spreadJelly;
    if (hitsNeeded > numAiming || isAlwaysGood || wantsJelly)
        return true;
    // An ordinary piece adds no needed hits, so 0 > 0 fails above and it gets here: it is valid
    // only while no other helicopter has it.
    if (type == PrimaryTargetType::OBSTACLE)
        return !Bursts().ContainsHelicopterTarget(target.Obstacle);
    if (type == PrimaryTargetType::PIECE)
        return !Bursts().ContainsHelicopterTarget(target.Piece);
    return type == PrimaryTargetType::TILE && !Bursts().ContainsHelicopterTarget(target.Tile);
}

// Takes the list by value, so shuffling leaves the caller's order alone. The first valid entry
// after the shuffle is the random pick, or null if there is none.
HelicopterTargetManager::Target HelicopterTargetManager::ChooseRandomValidTarget(Targets targets) const
{
    MyExtensions::Shuffle(targets);
    const auto found =
        std::ranges::find_if(targets, [&](const Target& target) { return IsValidTarget(*target, false); });
    return found == targets.end() ? nullptr : *found;
}

// --- Kinds with a wish of their own ---------------------------------------------------------------------------------

HelicopterTargetManager::Target HelicopterTargetManager::GetInternalPriorityTarget(const Target& target,
                                                                                   const Targets& available) const
{
    // Reads target->Piece without a check, so both uses below first make sure that it is set.
    const auto isBegun = [&](const Target& other)
    {
        return other->Piece && other->Piece->GetPieceType() == target->Piece->GetPieceType() &&
               other->Piece->GetCurrentPieceVariant()->HasBeenHit();
    };
    if (target->Piece && isBegun(target))
        return target;
    Targets begun;
    if (target->Piece)
        std::ranges::copy_if(available, std::back_inserter(begun), isBegun);
    // Pieces of the same type that have already been hit go first, to finish what was begun. If
    // none of them is valid the result is null, and GetTarget moves on to the next score.
    if (!begun.empty())
        return ChooseRandomValidTarget(std::move(begun));

    if (!target->Obstacle)
        return target;
    return target->Obstacle->DrawsHelicoptersToWeakest() ? PreferWeakestOfType(target, available)
                                                         : PreferWeakestPart(target);
}

HelicopterTargetManager::Target HelicopterTargetManager::PreferWeakestPart(const Target& target) const
{
    std::vector<Ref<Tile>> tiles = target->Obstacle->GetTilesWithMostHits();
    // The target found earlier stays the answer when the obstacle names no tiles, or when the tile
    // drawn fails validation.
    if (tiles.empty())
        return target;
    MyExtensions::Shuffle(tiles);
    Tile& tile = *tiles.front();
    const auto part =
        std::make_shared<DetailedTarget>(PrimaryTargetType::OBSTACLE, tile, nullptr, tile.GetObstacleOnTop());
    return IsValidTarget(*part, false) ? part : target;
}

HelicopterTargetManager::Target HelicopterTargetManager::PreferWeakestOfType(const Target& target,
                                                                             const Targets& available) const
{
    const ObstacleType type = target->Obstacle->GetObstacleType();
    // Sorted from few hits to many and seeded with the target, which the loop below skips so that
    // it isn't listed twice. If the target needs 3 hits and others of its type need 1 and 2, the
    // one with 1 is tried first.
    std::map<int, Targets> targetsByHits{{target->Obstacle->HitsRemaining, {target}}};
    for (const Target& other : available)
        if (other != target && other->Obstacle && other->Obstacle->GetObstacleType() == type)
            targetsByHits[other->Obstacle->HitsRemaining].push_back(other);
    for (const auto& [hits, weakest] : targetsByHits)
        if (Target chosen = ChooseRandomValidTarget(weakest))
            return chosen;
    return nullptr;
}
}
