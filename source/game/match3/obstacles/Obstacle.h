#pragma once

#include "ObstacleInfo.h"

#include "engine/world/Component.h"
#include "game/match3/board/Match.h"

#include <map>
#include <set>

namespace Match3
{
class Tile;

// Anything on a tile that is not a piece: a crate that fills the cell, grass under the piece, a chain that locks it.
// Hits arrive through OnTileMatched and OnAdjacentTileMatched only; each kind decides there what counts.
class Obstacle : public Component
{
public:
    using ObstacleType = Match3::ObstacleType;

    enum class ObstacleLayer
    {
        NONE,
        BOTTOM, // under the piece
        TOP     // over a piece that stays
    };
    enum class DamageStates
    {
        NONE,
        HIT,
        MATCH
    };

    bool HideTile = false; // the tiles below it are not drawn
    int HitsRemaining = 0;
    Directions Direction = Directions::NONE;
    DamageStates DamageState = DamageStates::NONE;
    std::vector<Ref<Tile>> Tiles; // the first is its anchor

    virtual ObstacleType GetObstacleType() const { return _obstacleType; }
    // Called once by the factory, when tiles, size, direction and hits are known but the colour is not: kinds set
    // themselves up here.
    virtual void SetObstacleType(ObstacleType obstacle) { _obstacleType = obstacle; }
    virtual PieceType GetColorType() const { return _colorType; }
    virtual void SetColorType(PieceType color) { _colorType = color; }
    virtual void SetIgnoreColorTypes(const std::vector<PieceType>& ignoreTypes) { _ignoreColorTypes = ignoreTypes; }
    virtual const std::vector<PieceType>& GetIgnoreColorTypes() const { return _ignoreColorTypes; }

    // Something matched, exploded or struck on one of its own tiles.
    virtual void OnTileMatched(Referable* source, int numHits) = 0;
    // A match beside it; none for a piece that broke outside of a match.
    virtual void OnAdjacentTileMatched(const SharedMatch& match, int numHits) = 0;

    virtual bool BlocksFalling() const = 0;
    virtual bool BlocksMatching() const { return false; }
    virtual ObstacleLayer GetObstacleLayer() const { return ObstacleLayer::NONE; }
    virtual void SetSettings(const ObstacleInfo& info);
    virtual bool CanBeHit() const { return true; }
    virtual bool CanBeDestroyed() const { return true; }
    virtual bool DoesDevalueHelicopterMultiTarget() const { return true; }
    virtual bool CanAlwaysBeTargetedByHelicopters() const { return false; }
    // Kinds of many parts: where they are nearest to breaking. Helicopters go there.
    virtual std::vector<Ref<Tile>> GetTilesWithMostHits() const { return {}; }
    virtual DamageStates GetDamageState() const { return DamageState; }
    virtual bool IsValidSpawnLocation(const Tile& /*tile*/) const { return true; }
    virtual bool IsGrass() const { return false; }
    virtual void OnHit(int numHits) = 0;
    virtual void OnMatch() = 0; // its hits have run out
    virtual void SpawnIn() {}   // it was placed during play
    // True when the hit came from a rocket-and-bomb combination and has been dealt with.
    virtual bool HandleRocketBombHits(Referable* source);

    int GetWidth() const { return _width; }
    int GetHeight() const { return _height; }
    bool UsesHelpers() const { return _usesHelpers; }
    bool DoPositionInCenter() const { return _doPositionInCenter; }
    Match3::Tile* GetTile() const; // its anchor

    bool IsPieceCollectObstacle() const; // fed by flying pieces
    bool IsAdjacent(BoardPos origin) const;
    bool BlocksGrassSpawning() const;

    // Each source hits an obstacle once, a helicopter each time it arrives.
    bool DefaultCheckForAllowHit(Referable* source);
    void TryAddToHitters(Referable* source);

    void RemoveHelicopterTarget();
    void CountObstacleMatched(); // for event goals

    static void PlaySfx(const std::string& id, bool loop = false);
    static void PlaySingleInstanceSfx(const std::string& id, bool loop = false); // unless it is playing
    static void PlayRestartSfx(const std::string& id, bool loop = false);

protected:
    ObstacleType _obstacleType = ObstacleType::NONE;
    PieceType _colorType = PieceType::NONE;
    int _width = 1;
    int _height = 1;
    bool _doPositionInCenter = true;
    std::vector<PieceType> _ignoreColorTypes;
    int _rocketBombComboHitLimit = 2;
    bool _usesHelpers = false;             // only the first tile lists it; helpers stand on the others
    std::map<std::uint64_t, int> _hitters; // how often each source has hit it, by id
    std::set<std::uint64_t> _matches;      // beside it, by id

    // False for a match that has hit it before; one without a record always counts.
    bool IsNewMatch(const SharedMatch& match);
    // The end of most kinds: off its tiles and off the board.
    void RemoveFromBoard();

    FIELDS(_obstacleType, _colorType, _width, _height, _doPositionInCenter, _ignoreColorTypes, _rocketBombComboHitLimit,
           HideTile, _usesHelpers)
    WATCH(HitsRemaining, Direction, DamageState)
};
NAMES(Obstacle::ObstacleLayer, NONE, BOTTOM, TOP)
NAMES(Obstacle::DamageStates, NONE, HIT, MATCH)
}
