/*
 * Spreads honey when the pot takes its last hit. The base class counts the hits, using the trigger
 * and sounds set in the constructor; OnLastHit then covers the tiles around the pot and hands back
 * to the base. The explode animation is created separately, on request.
 */
#include "HoneyPotPieceVariant.h"

#include "HoneyPotExplodeAnimationSystem.h"
#include "Piece.h"
#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::HoneyPotPieceVariant)

namespace Match3
{
// One of these on a tile is enough to keep honey off it. HONEY is among them, so a tile is not
// covered twice.
const std::vector<ObstacleType> HoneyPotPieceVariant::INVALID_OBSTACLES_TO_SPAWN_HONEY{
    ObstacleType::HONEY,       ObstacleType::CUPBOARD,   ObstacleType::POTIONS,    ObstacleType::BUSH,
    ObstacleType::SAFE,        ObstacleType::ICEMACHINE, ObstacleType::CURTAIN,    ObstacleType::DYNAMITEBOX,
    ObstacleType::TEACUPSHELF, ObstacleType::BIRDHOUSE,  ObstacleType::SOIL,       ObstacleType::LIGHTBULB,
    ObstacleType::STEELPIPE,   ObstacleType::BOWLINGBOX, ObstacleType::GUMMYMAKER, ObstacleType::MOLEBOX,
    ObstacleType::TREASUREMAP};

HoneyPotPieceVariant::HoneyPotPieceVariant()
{
    _hitTrigger = HIT_TRIGGER;
    _hitSoundKey = SoundDictionary::HONEY_POT_HIT;
    _matchSoundKey = SoundDictionary::HONEY_POT_MATCH;
}

bool HoneyPotPieceVariant::OnLastHit()
{
    // Reads the pot's tile, so it runs before the base class finishes the last hit.
    for (const Ref<Tile>& tile : Board::Instance->GetTilesAround(Piece->Tile->BoardPos))
        if (std::ranges::none_of(INVALID_OBSTACLES_TO_SPAWN_HONEY,
                                 [&](ObstacleType type) { return tile->HasObstacle(type); }))
            SpawnHoney(*tile);
    return MultiHitPieceVariant::OnLastHit();
}

void HoneyPotPieceVariant::SpawnHoney(const Tile& tile)
{
    const BoardPos pos = tile.BoardPos;
    Obstacle* honey =
        ObstacleFactory::Instance->CreateObstacle(ObstacleType::HONEY, Match3::PieceType::NONE, pos.X, pos.Y);
    // Leaves before the goal is touched, so honey that was not created is not asked of the player.
    if (!honey)
        return Log::Error("Could not create Smoke at Tile_({}, {})", pos.X, pos.Y);
    GoalsManager::Instance->Increment(GoalType::HONEY, honey->GetColorType(), -1); // one more to clear
    honey->SpawnIn();
}

VariantExplodeAnimationSystem* HoneyPotPieceVariant::GetVariantExplodeAnimationSystem()
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->HoneyPotAnimationSystemPrefab;
    // Without a prefab the pot has no explode animation, and the caller gets null.
    if (!prefab)
        return nullptr;
    auto* system = Object::Create(*prefab, GetObject().GetPosition()).Get<HoneyPotExplodeAnimationSystem>();
    system->SetUp();
    return system;
}
}
