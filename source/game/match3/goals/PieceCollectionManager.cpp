#include "PieceCollectionManager.h"

#include "FlyingPieceUISpawner.h"
#include "GoalsManager.h"

#include "engine/Log.h"
#include "game/common/progression/InGameStats.h"
#include "game/events/EventManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/ObstaclePieceGoalTracker.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::PieceCollectionManager)

namespace Match3
{
namespace
{
// Coins, ducks and frogs count when they have flown to their goal.
bool CountsItself(PieceType type)
{
    return type == PieceType::COIN || type == PieceType::DUCK || type == PieceType::BIGDUCK || type == PieceType::FROG;
}

void UpdateEventStats(Match3EventGoalTypes goalType, int amount)
{
    if (goalType <= Match3EventGoalTypes::None || !Common::EventManager::Instance || !Common::InGameStats::Instance)
        return;
    if (Common::EventManager::Instance->IsGoalTypeInRunningCollectionEvent(NameOf(goalType)))
        Common::InGameStats::Instance->StatsCache.Increment(NameOf(goalType), amount);
}
}

void PieceCollectionManager::OnCreated()
{
    if (Instance && Instance != this)
    {
        Log::Warning("Instance of PieceCollectionManager already exists. Destroying extra instance.");
        GetObject().Destroy();
        return;
    }
    Instance = this;
}

void PieceCollectionManager::NofityMatch(const PieceInfo& pieceInfo, Tile* spawnTile, Vector2)
{
    const PieceType type = pieceInfo.PieceType;
    if (Piece::IsObstaclePiece(type) && ObstaclePieceGoalTracker::Instance)
        ObstaclePieceGoalTracker::Instance->IncrementNumActive(type, -1);
    if (!CountsItself(type))
    {
        if (DoSpawnFlyingPieceUI(type))
            _flyingPieceUISpawner->NotifyMatch(type, spawnTile);
        else
            GoalsManager::Instance->Increment(GoalsManager::GetPieceGoal(type), pieceInfo.ColorType, 1);
    }
    UpdateEventStats(GetEventGoalType_Goal(type), 1);
}

void PieceCollectionManager::NotifyPieceReplacedByPowerup(PieceType pieceType, Tile* spawnTile)
{
    if (!CountsItself(pieceType) && DoSpawnFlyingPieceUI(pieceType))
        _flyingPieceUISpawner->NotifyMatch(pieceType, spawnTile);
}

bool PieceCollectionManager::DoSpawnFlyingPieceUI(PieceType pieceType) const
{
    GameModeBase& mode = *GameModeBase::Instance;
    return _flyingPieceUISpawner && mode.GameSettings->FlyingPieceUIPrefab && Piece::IsFlyingGoalPiece(pieceType) &&
           mode.HasGoalRemaining(GoalsManager::GetPieceGoal(pieceType), PieceType::NONE);
}

void PieceCollectionManager::NotifyObstacleMatched(ObstacleType obstacleType, Vector2)
{
    UpdateEventStats(GetEventGoalType_Obstacle(obstacleType), 1);
}

void PieceCollectionManager::NotifyPowerupFormed(PieceType powerupType, int amount)
{
    UpdateEventStats(GetEventGoalType_Powerup(powerupType), amount);
}

void PieceCollectionManager::NotifyComboFormed(Vector2)
{
    UpdateEventStats(Match3EventGoalTypes::CombosMade, 1);
}

void PieceCollectionManager::NotifyPieceReplacedByPowerupEvent(Match3EventGoalTypes replacedGemType,
                                                               int replacedGemAmount, Match3EventGoalTypes powerupType,
                                                               int powerupAmount)
{
    UpdateEventStats(replacedGemType, replacedGemAmount);
    UpdateEventStats(powerupType, powerupAmount);
}

Match3EventGoalTypes PieceCollectionManager::GetEventGoalType_Goal(PieceType pieceType)
{
    using enum Match3EventGoalTypes;
    switch (pieceType)
    {
    case PieceType::BLUE: return BlueGems;
    case PieceType::GREEN: return GreenGems;
    case PieceType::YELLOW: return YellowGems;
    case PieceType::RED: return RedGems;
    case PieceType::PURPLE: return PurpleGems;
    case PieceType::BALLOON: return Balloons;
    case PieceType::DUCK: return Ducks;
    case PieceType::BIGDUCK: return BigDucks;
    case PieceType::VASE: return Vases;
    case PieceType::PIGGYBANK: return PiggyBanks;
    case PieceType::OYSTER: return Oysters;
    default: return pieceType <= PieceType::COIN ? None : Unknown;
    }
}

Match3EventGoalTypes PieceCollectionManager::GetEventGoalType_Obstacle(ObstacleType obstacleType)
{
    using enum Match3EventGoalTypes;
    switch (obstacleType)
    {
    case ObstacleType::GRASS:
    case ObstacleType::GRASS_2: return Grass;
    case ObstacleType::CRATE:
    case ObstacleType::CRATE_2:
    case ObstacleType::CRATE_3:
    case ObstacleType::CRATE_4: return Crates;
    case ObstacleType::CUPBOARD: return Cupboards;
    case ObstacleType::MAILBOX: return Mailboxes;
    case ObstacleType::BUBBLE: return Bubbles;
    case ObstacleType::POTIONS: return Potions;
    case ObstacleType::OWLSTATUE: return OwlStatues;
    case ObstacleType::BUSH: return Bushes;
    case ObstacleType::HONEY: return Honey;
    case ObstacleType::SAFE: return Safes;
    case ObstacleType::ICEMACHINE: return IceMachines;
    case ObstacleType::CURTAIN: return Curtains;
    default: return obstacleType <= ObstacleType::HELPER ? None : Unknown;
    }
}

Match3EventGoalTypes PieceCollectionManager::GetEventGoalType_Powerup(PieceType powerupType)
{
    using enum Match3EventGoalTypes;
    switch (powerupType)
    {
    case PieceType::ROCKET_VERTICAL:
    case PieceType::ROCKET_HORIZONTAL: return RocketsMade;
    case PieceType::BOMB: return BombsMade;
    case PieceType::HELICOPTER: return HelicoptersMade;
    case PieceType::DISCO: return DiscoBallsMade;
    default: return Unknown;
    }
}

void PieceCollectionManager::Reset()
{
    if (_flyingPieceUISpawner)
        _flyingPieceUISpawner->Reset();
}

void PieceCollectionManager::OnEndGameSequenceStart()
{
    if (_flyingPieceUISpawner)
        _flyingPieceUISpawner->OnEndGameSequenceStart();
}

void PieceCollectionManager::OnResumeGame()
{
    if (_flyingPieceUISpawner)
        _flyingPieceUISpawner->OnResumeGame();
}

void PieceCollectionManager::OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType)
{
    MoveCompleted(movedPiece, swappedPiece, swappedPieceType);
}
}
