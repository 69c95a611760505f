/*
 * Plants purple grass around the pot with the last hit, then lets the base class finish. Each tile
 * is checked first; one that has grass of the plain kind is recoloured, and one without gets a new
 * obstacle that also changes the goal.
 */
#include "PottedPlantPieceVariant.h"

#include "Piece.h"
#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/GrassObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"

REGISTER_COMPONENT(Match3::PottedPlantPieceVariant)

namespace Match3
{
// A tile with one of these is left as it is, even if none of its obstacles blocks grass.
const std::vector<ObstacleType> PottedPlantPieceVariant::INVALID_OBSTACLES_TO_SPAWN_GRASS{ObstacleType::GRASS_2};

PottedPlantPieceVariant::PottedPlantPieceVariant()
{
    _hitTrigger = HIT_TRIGGER;
    _hitSoundKey = SoundDictionary::POTTED_PLANT_HIT;
    _matchSoundKey = SoundDictionary::POTTED_PLANT_MATCH;
}

bool PottedPlantPieceVariant::OnLastHit()
{
    // Comes before the base class's part, as it needs the piece to have its tile still.
    for (const Ref<Tile>& tile : Board::Instance->GetTilesAround(Piece->Tile->BoardPos))
        if (CanGrowOn(*tile))
            SpawnGrass(*tile);
    return MultiHitPieceVariant::OnLastHit();
}

bool PottedPlantPieceVariant::CanGrowOn(const Tile& tile)
{
    // The list may hold empty references, which don't stand in the way.
    return std::ranges::none_of(tile.GetObstacles(), [](const Ref<Obstacle>& obstacle)
                                { return obstacle && obstacle->BlocksGrassSpawning(); }) &&
           std::ranges::none_of(INVALID_OBSTACLES_TO_SPAWN_GRASS,
                                [&](ObstacleType type) { return tile.HasObstacle(type); });
}

// Grass that is there turns purple; new grass is one more to cut.
void PottedPlantPieceVariant::SpawnGrass(const Tile& tile)
{
    constexpr Match3::PieceType Purple = Match3::PieceType::PURPLE;
    const BoardPos pos = tile.BoardPos;
    auto* grass = dynamic_cast<GrassObstacle*>(tile.GetObstacle(ObstacleType::GRASS));
    if (!grass)
    {
        grass = dynamic_cast<GrassObstacle*>(
            ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS, Purple, pos.X, pos.Y));
        if (!grass)
            return Log::Error("Could not create PURPLE GRASS at Tile_({}, {})", pos.X, pos.Y);
        // Done after the check for failure, so grass that couldn't be made doesn't change the
        // goal.
        GoalsManager::Instance->Increment(GoalType::GRASS, Purple, -1);
    }
    // Matters for grass that was there before; new grass was created purple.
    grass->SetTypeAndColor(ObstacleType::GRASS, Purple);
    grass->SpawnIn();
}
}
