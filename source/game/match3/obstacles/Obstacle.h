#pragma once

#include "HitRecord.h"
#include "ObstacleInfo.h"

#include "engine/world/Component.h"
#include "engine/world/Template.h"

namespace Match3
{
class HelperObstacle;
class Tile;

// Anything on a tile that is not a piece: a crate that fills the cell, grass under the piece, a chain that locks it.
// Hits arrive through OnTileMatched and OnAdjacentTileMatched only, which decide what counts; OnHit then wears the
// obstacle down, and OnMatch ends it.
//
// A new kind is an ObstacleType, a class, a template, and an entry in the ObstaclePrefabs of Match3GameSettings.json. To
// be a goal, it needs a GoalType of the same name, which its OnMatch counts, and a picture in the GoalImages there. The
// tests and velmora-content say what is missing of these. Its sounds stand in tables/sounds.json, and a lesson "About" it
// in Match3TutorialDescriptions.json.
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

    // Something matched, exploded or struck on one of its own tiles. Each source hits once, a helicopter each time, a
    // rocket-and-bomb combination by a rule of its own.
    virtual void OnTileMatched(Referable* source, int numHits);
    // A match beside it; none for a piece that broke outside of a match. Each match hits once.
    virtual void OnAdjacentTileMatched(const SharedMatch& match, int numHits);
    // Matches do nothing to it now.
    virtual bool MindsOnlyPowerups() const { return false; }

    virtual bool BlocksFalling() const = 0;
    virtual bool BlocksMatching() const { return false; }
    virtual ObstacleLayer GetObstacleLayer() const { return ObstacleLayer::NONE; }
    virtual void SetSettings(const ObstacleInfo& info);
    virtual bool CanBeHit() const { return true; }
    virtual bool CanBeDestroyed() const { return true; }
    virtual bool DoesDevalueHelicopterMultiTarget() const { return true; }
    virtual bool CanAlwaysBeTargetedByHelicopters() const { return false; }
    virtual DamageStates GetDamageState() const { return DamageState; }
    virtual bool IsValidSpawnLocation(const Tile& /*tile*/) const { return true; }
    virtual bool IsGrass() const { return false; }
    virtual void OnHit(int numHits) = 0;
    virtual void OnMatch() = 0; // its hits have run out
    virtual void SpawnIn() {}   // it was placed during play
    // The factory is done with it: its colour is known too.
    virtual void OnPlaced(const ObstacleInfo& /*info*/) {}
    // What lies at the bottom is drawn behind a cover over its tile.
    virtual void ChangeSortOrder(int /*highestOrder*/) {}
    virtual void ResetSortOrder() {}
    // True when the hit came from a rocket-and-bomb combination and has been dealt with.
    virtual bool HandleRocketBombHits(Referable* source);

    // What the rest of the board asks of a kind. On its further tiles, its HelperObstacles answer for it.
    virtual bool CoversPiece() const { return false; } // which stays put, with the grass behind the cover
    virtual bool LocksPiece() const { return false; }  // to its tile
    virtual bool BlocksGrassSpawning() const { return false; }
    virtual bool IsPieceCollectObstacle() const { return false; }    // fed by flying pieces
    virtual bool IsHitByEachPieceOfDisco() const { return false; }   // instead of once for all that lie beside it
    virtual bool IsWorthAHelicopter() const { return true; }         // without jelly to spread
    virtual bool IsStruckDespitePowerup() const { return false; }    // one of the player's that lies on its tile
    virtual bool MindsMatchOf(PieceType color) const;                // a match of this colour beside it does something
    virtual int GetHitsOnTile() const { return HitsRemaining; }      // that one of its tiles can take
    virtual bool DrawsHelicoptersToWeakest() const { return false; } // of all obstacles of its type
    virtual std::vector<Ref<Tile>> GetTilesWithMostHits() const { return {}; } // kinds of many parts: the weakest ones

    int GetWidth() const { return _width; }
    int GetHeight() const { return _height; }
    bool UsesHelpers() const { return _usesHelpers; }
    bool DoPositionInCenter() const { return _doPositionInCenter; }
    Match3::Tile* GetTile() const; // its anchor

    bool IsAdjacent(BoardPos origin) const;

    // Each source hits an obstacle once, a helicopter each time it arrives. Notes the ones that may.
    bool DefaultCheckForAllowHit(Referable* source) { return _hitters.Allow(source); }
    void TryAddToHitters(const Referable& source) { _hitters.Add(source); }

    void RemoveHelicopterTarget();
    void CountObstacleMatched(); // for event goals

    void OnDestroyed() override { EndWork(); }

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
    bool _usesHelpers = false; // only the first tile lists it; helpers stand on the others
    HitRecord _hitters;
    std::vector<Ref<HelperObstacle>> _helperObstacles; // in the order of its further tiles

    // Between the two the level doesn't end, and nothing is dealt anew. What is gone works no more.
    void BeginWork();
    void EndWork();

    // For SetObstacleType of kinds whose template says _usesHelpers: one on each further tile. The parent is the
    // obstacle's own object or a child with the same origin.
    void CreateHelpers(Object& parent, ObstacleType helperType = ObstacleType::HELPER);
    // Which of the nine cells around one of its tiles are its own: what a SpriteAutotiler asks.
    std::array<std::array<bool, 3>, 3> GetAdjacencyMatrix(const Tile& tile) const;
    // Breaks the parts that a hit took, a plank or link for each point, the highest first.
    template <class Part>
    static void BreakParts(const std::vector<Ref<Part>>& parts, int before, int now)
    {
        for (int index = std::min(before, static_cast<int>(parts.size())) - 1; index >= std::max(now, 0); --index)
            parts[static_cast<std::size_t>(index)]->Break();
    }
    // Of the pictures of its stages, only the one for the hits that remain; the last shows it whole.
    template <class Stage>
    void ShowStage(const std::vector<Ref<Stage>>& stages, int hitsRemaining) const
    {
        if (hitsRemaining > std::ssize(stages))
            ReportMissingStage(hitsRemaining);
        for (std::size_t index = 0; index < stages.size(); ++index)
        {
            const bool isShown = static_cast<int>(index) == hitsRemaining - 1;
            if constexpr (std::is_same_v<Stage, Object>)
                stages[index]->SetActive(isShown);
            else
                stages[index]->SetEnabled(isShown);
        }
    }
    void ShowEffect(const Asset<Template>& effect) const; // where it stands; templates may name none
    // Longer to the side than where it points: no straight kind can work so.
    bool LiesAcrossDirection() const;
    void ReportShape(const std::string& kind) const;
    // The end of most kinds: off its tiles with all helpers, off the board, and counted for events. From then on
    // nothing hits it any more.
    void RemoveFromBoard();
    // Its first half, for kinds that are still to be seen: the cells are free, with all helpers gone.
    void LeaveTiles();

private:
    Ref<Object> _workMark; // stands among the exploding obstacles

    void ReportMissingStage(int hits) const;

    FIELDS(_obstacleType, _colorType, _width, _height, _doPositionInCenter, _ignoreColorTypes, _rocketBombComboHitLimit,
           HideTile, _usesHelpers)
    WATCH(HitsRemaining, Direction, DamageState)
};
NAMES(Obstacle::ObstacleLayer, NONE, BOTTOM, TOP)
NAMES(Obstacle::DamageStates, NONE, HIT, MATCH)
}
