#pragma once

#include "Powerup.h"

#include "game/match3/input/Directions.h"
#include "game/match3/obstacles/HitterInfo.h"

#include <memory>

class CircleCollider;
class Collider;
struct Hit;

namespace Match3
{
// One half of a fired rocket: strikes everything that it flies over. Its up points where it flies.
class Rocket : public Powerup, public Hitter
{
public:
    Ref<Referable> Origin; // the rocket-and-bomb combination, or the drill, that fired it; none for others
    bool SpreadJelly = false;

    void Init(Referable* origin, Component& parentObject, Action<>* destroyEvent, Directions travelDirection,
              std::shared_ptr<TileSet> hitTiles);
    void StartTrackingPosition();
    void RunCollisionCheck(); // from where the last one ended
    void AddMatchingBlockedTile(Tile* tile) { _matchingBlockedTiles.insert(tile); }

    HitterInfo* GetRocketBombCombination() const override { return dynamic_cast<HitterInfo*>(Origin.Get()); }

private:
    bool _destroyAll = false; // every obstacle of a cell, not just the top one
    int _numHits = 1;
    Ref<CircleCollider> _collider;
    std::uint32_t _hitMask = 0; // tiles and pieces

    Action<>* _parentDestroyEvent = nullptr;
    Ref<Component> _parentObject;
    Ref<Referable> _hitSource;
    std::shared_ptr<TileSet> _hitTiles; // by either half
    TileSet _matchingBlockedTiles;      // their pieces are safe from this half
    std::set<Ref<Piece>> _piecesHit;
    Vector2 _previousPosition; // on the board
    Directions _travelDirection = Directions::NONE;

    void HandleTileHit(const Collider& collider);
    void HandlePieceHit(const Collider& collider);
    void HitTile(Tile& tile);
    void PassJelly(Tile& tile);
    bool HasReached(const Piece& piece) const;

    FIELDS(_destroyAll, _numHits, _collider, _hitMask)
};
}
