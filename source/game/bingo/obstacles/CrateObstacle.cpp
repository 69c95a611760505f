/*
 * Takes the number of its square out of the balls' pool while the crate stands, and gives it back
 * when the crate breaks.
 */
#include "CrateObstacle.h"

#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/board/TileView.h"
#include "game/bingo/session/GoalsManager.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(Bingo::CrateObstacle)

namespace Bingo
{
void CrateObstacle::OnPlaced()
{
    BallNumberGenerator::Instance->RemoveFromPool(Tile->Number);
    Tile->GetView().ShowNumberText(false);
}

void CrateObstacle::Break()
{
    // A broken crate has no square any more, so a further hit counts nothing.
    if (!Tile)
        return;
    GoalsManager::Count(GoalsManager::GoalTypes::CRATES);
    if (_onMatchedEffectPrefab)
        Object::Create(*_onMatchedEffectPrefab, GetObject().GetPosition());
    SoundManager::SoundManager::TryPlayRestart("match_crate");
    BallNumberGenerator::Instance->AddToPool(Tile->Number);
    // The number of a POWERUP_ONLY square stays hidden.
    Tile->GetView().ShowNumberText(Tile->Type != Tile::TileType::POWERUP_ONLY);
    // Both links are cut before the object goes, so the square no longer counts as covered.
    Tile->Obstacle = nullptr;
    Tile = nullptr;
    GetObject().Destroy();
}
}
