/*
 * Flies one rocket half over the board and strikes the tiles, obstacles and pieces on its way.
 * Init comes first, StartTrackingPosition once the half stands at its start, and RunCollisionCheck
 * after each move. A check sweeps the whole stretch since the last one, so a fast half doesn't
 * jump over cells between frames. The tile pass fills _hitTiles and _matchingBlockedTiles, and the
 * piece pass reads them to decide which pieces may be struck.
 */
#include "Rocket.h"

#include "engine/world/Collider.h"
#include "engine/world/Physics.h"
#include "engine/world/CircleCollider.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/consumables/Consumable.h"
#include "game/match3/obstacles/DrillObstacle.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::Rocket)

namespace Match3
{
void Rocket::Init(Referable* origin, Component& parentObject, Action<>* destroyEvent, Directions travelDirection,
                  std::shared_ptr<TileSet> hitTiles)
{
    Origin = origin;
    _parentObject = &parentObject;
    _travelDirection = travelDirection;
    // Both halves of a plain rocket hit as one; those of a combination each for themselves.
    const bool hitsForItself = origin && !dynamic_cast<Consumable*>(&parentObject);
    _hitSource = hitsForItself ? this : &parentObject;
    _hitTiles = std::move(hitTiles);
    _parentDestroyEvent = destroyEvent;
    if (_destroyAll)
        _numHits = DrillObstacle::DRILL_NUM_HITS;
}

void Rocket::StartTrackingPosition()
{
    // BoardPos must be set by now, because StandsOnJelly looks there. A consumable spreads jelly
    // wherever it starts.
    SpreadJelly = SpreadJelly || StandsOnJelly() || dynamic_cast<Consumable*>(_parentObject.Get());
    _previousPosition = Board::Instance->BoardView->GetObject().ToLocal(GetObject().GetPosition());
}

void Rocket::RunCollisionCheck()
{
    // Seen from the board: it may shake, and that must not carry the sweep into the next row.
    const Object& board = Board::Instance->BoardView->GetObject();
    const Vector2 position = GetObject().GetPosition();
    if (_collider && _collider->IsWorking())
    {
        static std::vector<Hit> hits; // kept, so that a sweep needs no memory
        Physics::Sweep(board.ToWorld(_previousPosition), position, _collider->Radius, _hitMask, hits);
        // Tiles first: a piece counts only once its tile has been reached.
        for (const Hit& hit : hits)
            if (hit.What)
                HandleTileHit(*hit.What);
        for (const Hit& hit : hits)
            if (hit.What)
                HandlePieceHit(*hit.What);
    }
    // Moved on even while the collider is off; otherwise switching it on would sweep everything
    // flown over in the meantime.
    _previousPosition = board.ToLocal(position);
}

void Rocket::HandleTileHit(const Collider& collider)
{
    Tile* tile = collider.GetInParents<Tile>();
    if (!tile)
        return;
    if (_hitTiles)
    {
        if (_hitTiles->contains(tile))
            return;
        // Asked before the hit, while the obstacle still stands. If a rocket breaks an obstacle
        // two tiles long at its first tile, the second is already marked and gets no hit of its
        // own.
        for (const Ref<Tile>& covered : GetTilesOfBreakingObstacle(*tile))
            _hitTiles->insert(covered);
        _hitTiles->insert(tile);
    }
    // Comes before the hit, so that the jelly's obstacle check sees the tile as the rocket found
    // it.
    PassJelly(*tile);
    HitTile(*tile);
}

void Rocket::PassJelly(Tile& tile)
{
    if (!JellyManager::Instance)
        return;
    // A rocket that starts on bare tiles picks up jelly at the first tile that has it and spreads
    // it from there on, not behind.
    SpreadJelly = SpreadJelly || JellyManager::Instance->HasTileWithJelly(&tile, !_destroyAll);
    if (SpreadJelly)
        SpreadJellyTo(&tile, _travelDirection, !_destroyAll);
}

void Rocket::HitTile(Tile& tile)
{
    if (_destroyAll)
        return tile.MatchAllObstacles(_hitSource, _numHits);

    const bool isBlocked = tile.ObstacleBlocksMatching();
    // Remembered because the hit below may break the obstacle, and the piece pass must still spare
    // what was locked in.
    if (isBlocked)
        _matchingBlockedTiles.insert(&tile);
    else if (tile.Piece && tile.Piece->IsObstaclePiece())
        return;
    if (Obstacle* top = tile.GetObstacleOnTop())
        top->OnTileMatched(_hitSource, _numHits);
}

void Rocket::HandlePieceHit(const Collider& collider)
{
    Piece* piece = collider.GetInParents<Piece>(); // a long one has a collider of its own
    if (!piece || !piece->Tile || _piecesHit.contains(piece))
        return;
    // A piece turned away here isn't recorded, so a later sweep can still strike it once one of
    // its tiles has been reached.
    if ((!_destroyAll && _matchingBlockedTiles.contains(piece->Tile)) || (_hitTiles && !HasReached(*piece)))
        return;
    _piecesHit.insert(piece);
    MatchIgnoreObstacles(piece, _hitSource, _parentDestroyEvent, _numHits, true);
}

bool Rocket::HasReached(const Piece& piece) const
{
    return std::ranges::any_of(piece.GetAllTiles(), [&](const Ref<Tile>& tile) { return _hitTiles->contains(tile); });
}
}
