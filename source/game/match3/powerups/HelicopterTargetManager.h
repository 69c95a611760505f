#pragma once

#include "engine/world/Component.h"
#include "game/match3/board/BoardPos.h"
#include "game/match3/pieces/PieceType.h"

#include <memory>

namespace Match3
{
class Helicopter;
class Obstacle;
class Piece;
class Tile;

// Finds the most useful place on the board for a helicopter, and reserves it so that others look elsewhere.
class HelicopterTargetManager : public Component
{
public:
    enum class PrimaryTargetType
    {
        NONE,
        TILE, // to be covered with jelly, or the middle of what a carried powerup will strike
        PIECE,
        OBSTACLE
    };
    struct DetailedTarget
    {
        Ref<Match3::Tile> Tile;
        Ref<Match3::Piece> Piece;
        Ref<Match3::Obstacle> Obstacle;
        bool IsMovingTarget = false; // a piece is followed
        bool IsBurstTarget = false;  // the tile itself
        HelicopterTargetManager::PrimaryTargetType PrimaryTargetType = HelicopterTargetManager::PrimaryTargetType::TILE;

        explicit DetailedTarget(Match3::Tile& tile);
        DetailedTarget(HelicopterTargetManager::PrimaryTargetType type, Match3::Tile& tile, Match3::Piece* piece,
                       Match3::Obstacle* obstacle);
        bool HasNoDetails(); // what it aimed at is gone
    };
    using Target = std::shared_ptr<DetailedTarget>;

    void Init(Helicopter& helicopter, bool spreadJelly);
    // The same one while it is still good; none when there is nothing to strike.
    Target GetTarget(const Target& previousTarget);
    void Release(const DetailedTarget& target);
    // The tiles around its target that a carried powerup will strike.
    void AdjustTileBurstTargets(BoardPos origin, bool increment);

private:
    static constexpr int BASE_GOAL_VALUE = 10;
    using Targets = std::vector<Target>;

    Ref<Helicopter> _helicopter;
    PieceType _powerupToFerry = PieceType::NONE;
    bool _spreadJelly = false;

    Target FindTarget(const Targets& targets) const;
    void Reserve(const DetailedTarget& target);

    // What a tile is worth; none when it can't be a target.
    bool IsCandidate(const Tile& tile, bool onlyGrassRemains) const;
    std::optional<int> ScoreTile(const Tile& tile, PrimaryTargetType& type) const;
    std::optional<int> GetValueOfSingleTile(const Tile& tile, PrimaryTargetType& type) const;
    int GetPieceValue(const Tile& tile) const;
    int GetObstacleValue(const Tile& tile) const;
    int GetPowerupValue(BoardPos boardPos) const;
    int DevalueMultiTarget(PrimaryTargetType type, const Tile& tile, int value) const;
    int GetProximityPenalty(BoardPos pos) const;
    static bool HasHighestPriorityTarget(const Tile& tile);
    std::vector<Ref<Tile>> GetTilesOfPowerup(BoardPos origin) const;

    bool IsValidTarget(DetailedTarget& target, bool isRecheck) const;
    Target ChooseRandomValidTarget(Targets targets) const;
    Target GetInternalPriorityTarget(const Target& target, const Targets& available) const;
    Target PreferWeakestPart(const Target& target) const;
    Target PreferWeakestOfType(const Target& target, const Targets& available) const;
};
}
