/*
 * A helper answers questions about itself with its parent's answers and passes hits on to it, so
 * that all tiles of a large obstacle behave as one. Each method checks ParentObstacle first,
 * because the helper can outlive it. Without a parent, values come from the base class, and most
 * yes-or-no questions are answered with no. DoDestroy takes a single helper off its tile while the
 * others stay.
 */
#include "HelperObstacle.h"

#include "game/match3/board/Tile.h"

REGISTER_COMPONENT(Match3::HelperObstacle)

namespace Match3
{
// A parent that goes in the middle of a hit leaves its helpers standing until the end of the frame.

ObstacleType HelperObstacle::GetObstacleType() const
{
    return ParentObstacle ? ParentObstacle->GetObstacleType() : Obstacle::GetObstacleType();
}

PieceType HelperObstacle::GetColorType() const
{
    return ParentObstacle ? ParentObstacle->GetColorType() : Obstacle::GetColorType();
}

const std::vector<PieceType>& HelperObstacle::GetIgnoreColorTypes() const
{
    return ParentObstacle ? ParentObstacle->GetIgnoreColorTypes() : Obstacle::GetIgnoreColorTypes();
}

void HelperObstacle::OnTileMatched(Referable* source, int numHits)
{
    // Asked before the parent, so a kind with its own hits handles them even without one.
    // Otherwise a hit on a helper without a parent is dropped.
    if (TakesOwnHits())
        Obstacle::OnTileMatched(source, numHits);
    else if (ParentObstacle)
        ParentObstacle->OnTileMatched(source, numHits);
}

void HelperObstacle::OnAdjacentTileMatched(const SharedMatch& match, int numHits)
{
    // The same choice as in OnTileMatched, so hits from beside and from above end in the same
    // obstacle.
    if (TakesOwnHits())
        Obstacle::OnAdjacentTileMatched(match, numHits);
    else if (ParentObstacle)
        ParentObstacle->OnAdjacentTileMatched(match, numHits);
}

bool HelperObstacle::BlocksFalling() const
{
    // A helper left without a parent no longer holds up falling pieces.
    return ParentObstacle && ParentObstacle->BlocksFalling();
}

bool HelperObstacle::BlocksMatching() const
{
    return ParentObstacle && ParentObstacle->BlocksMatching();
}

Obstacle::ObstacleLayer HelperObstacle::GetObstacleLayer() const
{
    return ParentObstacle ? ParentObstacle->GetObstacleLayer() : Obstacle::GetObstacleLayer();
}

bool HelperObstacle::CanBeHit() const
{
    // The parent can close all its tiles to hits at once by changing its own answer.
    return ParentObstacle && ParentObstacle->CanBeHit();
}

Obstacle::DamageStates HelperObstacle::GetDamageState() const
{
    return ParentObstacle ? ParentObstacle->GetDamageState() : Obstacle::GetDamageState();
}

bool HelperObstacle::CoversPiece() const
{
    return ParentObstacle && ParentObstacle->CoversPiece();
}

bool HelperObstacle::LocksPiece() const
{
    return ParentObstacle && ParentObstacle->LocksPiece();
}

bool HelperObstacle::BlocksGrassSpawning() const
{
    return ParentObstacle && ParentObstacle->BlocksGrassSpawning();
}

bool HelperObstacle::IsHitByEachPieceOfDisco() const
{
    return ParentObstacle && ParentObstacle->IsHitByEachPieceOfDisco();
}

bool HelperObstacle::IsStruckDespitePowerup() const
{
    return ParentObstacle && ParentObstacle->IsStruckDespitePowerup();
}

bool HelperObstacle::MindsMatchOf(PieceType color) const
{
    return ParentObstacle && ParentObstacle->MindsMatchOf(color);
}

bool HelperObstacle::IsWorthAHelicopter() const
{
    // Unlike the other yes-or-no questions, this one is true without a parent.
    return !ParentObstacle || ParentObstacle->IsWorthAHelicopter();
}

std::vector<Ref<Tile>> HelperObstacle::GetTilesWithMostHits() const
{
    // The parent chooses among tiles for the whole obstacle, so the result need not contain this
    // helper's tile.
    return ParentObstacle ? ParentObstacle->GetTilesWithMostHits() : Obstacle::GetTilesWithMostHits();
}

void HelperObstacle::DoDestroy()
{
    // A second call finds Tiles empty and returns before anything is removed twice.
    Tile* tile = Tiles.empty() ? nullptr : Tiles.front().Get();
    if (!tile)
        return;
    // The tile is fetched before this, as the list is the way to it. Clearing first also means
    // that a call coming back from RemoveObstacle would stop at the check above.
    Tiles.clear();
    tile->RemoveObstacle(*this);
    RemoveHelicopterTarget();
    GetObject().Destroy();
}
}
