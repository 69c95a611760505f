/*
 * Gives consumables their shared steps: testing a tile as a target, paying from the inventory,
 * moving the tutorial on and removing themselves at the end.
 */
#include "Consumable.h"

#include "game/levelframe/items/PowerupManager.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialManager.h"

namespace Match3
{
namespace
{
constexpr int ConsumableUsedGameAction = 5;
}

bool Consumable::IsValidTarget(const Tile* tile)
{
    if (!tile)
        return false;
    // An obstacle on top decides alone; the piece beneath it isn't asked.
    if (const Obstacle* obstacle = tile->GetObstacleOnTop())
        return obstacle->CanBeHit();
    return tile->Piece && !tile->Piece->IsIndestructibleObstaclePiece() && tile->Piece->IsAtRest();
}

void Consumable::Pay() const
{
    // One number goes to both the inventory and analytics, so the values of ConsumableType have to
    // agree with PowerupCode.
    const int number = static_cast<int>(_consumableType);
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ConsumePowerup(number, 1);
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->AddPowerupUsed(static_cast<GameModeMatch3::PowerupCode>(number));
}

void Consumable::AdvanceTutorial()
{
    // The callback holds a Ref because Complete destroys the consumable: an object that is gone
    // counts as done too.
    if (TutorialManager::Instance)
        TutorialManager::Instance->TriggerNextStage(ConsumableUsedGameAction, [self = Ref<Consumable>(this)]
                                                    { return !self || self->IsComplete(); });
}

void Consumable::Complete()
{
    _isComplete = true;
    GetObject().Destroy();
}
}
