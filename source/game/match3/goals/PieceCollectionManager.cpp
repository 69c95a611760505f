/*
 * Takes the reports of matches, broken obstacles, new powerups and combos and passes each on to
 * the places that count it. A matched piece may fly to the goals or raise the goal counter at
 * once, may feed one kind of collecting obstacle, and may add to a running event. The event part
 * goes through the GetEventGoalType functions, whose result UpdateEventStats and ShowDingDong
 * check for themselves. The spawners for flying pieces do the sending; this class chooses which of
 * them hears of a piece.
 */
#include "PieceCollectionManager.h"

#include "FlyingPieceUISpawner.h"
#include "GoalsManager.h"

#include "engine/core/Log.h"
#include "game/common/progression/InGameStats.h"
#include "game/events/dingdongs/EventDingDongFactory.h"
#include "game/events/manager/EventManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/input/MyExtensions.h"
#include "game/match3/obstacles/ObstacleFlyingPieceSpawner.h"
#include "game/match3/pieces/ObstaclePieceGoalTracker.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::PieceCollectionManager)

namespace Match3
{
namespace
{
void UpdateEventStats(Match3EventGoalTypes goalType, int amount)
{
    // The comparison relies on Unknown and None being the lowest values. Outside a game with
    // events either instance may be absent, and then nothing is counted.
    if (goalType <= Match3EventGoalTypes::None || !Common::EventManager::Instance || !Common::InGameStats::Instance)
        return;
    // The stats grow just for types that a running collection event asks for, with the enum's name
    // as the key.
    if (Common::EventManager::Instance->IsGoalTypeInRunningCollectionEvent(NameOf(goalType)))
        Common::InGameStats::Instance->StatsCache.Increment(NameOf(goalType), amount);
}
}

void PieceCollectionManager::OnCreated()
{
    // The first instance stays. A later one must return before the assignment below, or Instance
    // would point to an object that is being destroyed.
    if (Instance && Instance != this)
    {
        Log::Warning("Instance of PieceCollectionManager already exists. Destroying extra instance.");
        GetObject().Destroy();
        return;
    }
    Instance = this;
}

void PieceCollectionManager::NofityMatch(const PieceInfo& pieceInfo, Tile* spawnTile, Vector2 dingDongSpawnPosition)
{
    const PieceType type = pieceInfo.PieceType;
    // An obstacle piece that is matched leaves the board, so the tracker's number of active ones
    // goes down by one.
    if (Piece::IsObstaclePiece(type) && ObstaclePieceGoalTracker::Instance)
        ObstaclePieceGoalTracker::Instance->IncrementNumActive(type, -1);
    // Types that count on arrival raise no goal here, but they still go on to the events and
    // obstacles below.
    if (!Piece::CountsOnArrival(type))
    {
        // Either the piece flies or the goal is raised here, not both, so that one match is not
        // counted twice.
        if (DoSpawnFlyingPieceUI(type))
            _flyingPieceUISpawner->NotifyMatch(type, spawnTile);
        else
            GoalsManager::Instance->Increment(GoalsManager::GetPieceGoal(type), pieceInfo.ColorType, 1);
    }
    UpdateEventStats(GetEventGoalType_Goal(type), 1);
    ShowDingDong(GetEventGoalType_Goal(type), 1, dingDongSpawnPosition);
    FeedObstacles(type, spawnTile);
}

void PieceCollectionManager::NotifyPieceReplacedByPowerup(PieceType pieceType, Tile* spawnTile)
{
    // Unlike NofityMatch this leaves the goal counter alone when nothing flies, and reports no
    // event; the event amounts come in together through NotifyPieceReplacedByPowerupEvent.
    if (!Piece::CountsOnArrival(pieceType) && DoSpawnFlyingPieceUI(pieceType))
        _flyingPieceUISpawner->NotifyMatch(pieceType, spawnTile);
    FeedObstacles(pieceType, spawnTile);
}

void PieceCollectionManager::FeedObstacles(PieceType pieceType, Tile* spawnTile)
{
    // Without a spawner that can take this type, the piece feeds nothing.
    if (ObstacleFlyingPieceSpawner* spawner = GetValidSpawnerToNotify(pieceType))
        spawner->NotifyMatch(pieceType, spawnTile);
}

// Types that want the same colour share it at random.
ObstacleFlyingPieceSpawner* PieceCollectionManager::GetValidSpawnerToNotify(PieceType pieceType) const
{
    // Empty references are passed over, and CanMatch decides who still takes the type.
    std::vector<ObstacleFlyingPieceSpawner*> hungry;
    for (const Ref<ObstacleFlyingPieceSpawner>& spawner : _obstacleFlyingPieceSpawners)
        if (spawner && spawner->CanMatch(pieceType))
            hungry.push_back(spawner);
    // After the shuffle the front one is a random choice. With two candidates either may get the
    // piece, but one piece feeds just one of them.
    MyExtensions::Shuffle(hungry);
    return hungry.empty() ? nullptr : hungry.front();
}

void PieceCollectionManager::AddCollectObstacle(ObstacleType obstacleType, PieceCollectObstacle& collectObstacle,
                                                int index)
{
    // One spawner serves all obstacles of its type, so the first match is enough. An obstacle
    // whose type has no spawner is left out without a message.
    const auto spawner =
        std::ranges::find_if(_obstacleFlyingPieceSpawners, [&](const Ref<ObstacleFlyingPieceSpawner>& candidate)
                             { return candidate && candidate->ObstacleType == obstacleType; });
    if (spawner != _obstacleFlyingPieceSpawners.end())
        (*spawner)->AddOrderedObstacle(collectObstacle, index);
}

std::optional<int> PieceCollectionManager::GetCollectableTotalRemaining(PieceType colorType) const
{
    return SumUp(&ObstacleFlyingPieceSpawner::GetCollectableTotalRemaining, colorType);
}

std::optional<int> PieceCollectionManager::GetCollectablesStartingTotal(PieceType colorType) const
{
    return SumUp(&ObstacleFlyingPieceSpawner::GetCollectableStartingTotal, colorType);
}

std::optional<int> PieceCollectionManager::SumUp(SpawnerTotal total, PieceType colorType) const
{
    // Stays empty until a spawner gives a number, which keeps "nobody collects this" apart from
    // "nothing left to collect". Parts of 4, none and 6 give 10; a lone 0 gives 0, not none.
    std::optional<int> sum;
    for (const Ref<ObstacleFlyingPieceSpawner>& spawner : _obstacleFlyingPieceSpawners)
        if (const auto part = spawner ? (spawner.Get()->*total)(colorType) : std::nullopt)
            sum = sum.value_or(0) + *part;
    return sum;
}

void PieceCollectionManager::ShowDingDong(Match3EventGoalTypes goalType, int amount, Vector2 position)
{
    // Without an end game manager progress counts; with one, it can hold back the sign over the
    // board. UpdateEventStats does not ask it.
    const bool counts = !EndGameManager::Instance || EndGameManager::Instance->ShouldCountEventProgress();
    if (goalType > Match3EventGoalTypes::None && counts && Common::EventDingDongFactory::Instance)
        Common::EventDingDongFactory::Instance->CreateDingDong(NameOf(goalType), amount, position);
}

bool PieceCollectionManager::DoSpawnFlyingPieceUI(PieceType pieceType) const
{
    GameModeBase& mode = *GameModeBase::Instance;
    // The spawner is tested first, so callers may use it without a test of their own when this
    // returns true. A game mode must exist by now. Once the goal has nothing remaining, pieces
    // stop flying and NofityMatch raises the counter directly.
    return _flyingPieceUISpawner && mode.GameSettings->FlyingPieceUIPrefab && Piece::IsFlyingGoalPiece(pieceType) &&
           mode.HasGoalRemaining(GoalsManager::GetPieceGoal(pieceType), PieceType::NONE);
}

void PieceCollectionManager::NotifyObstacleMatched(ObstacleType obstacleType, Vector2 dingDongSpawnPosition)
{
    // One call stands for one obstacle, so the caller reports each of them separately.
    UpdateEventStats(GetEventGoalType_Obstacle(obstacleType), 1);
    ShowDingDong(GetEventGoalType_Obstacle(obstacleType), 1, dingDongSpawnPosition);
}

void PieceCollectionManager::NotifyPowerupFormed(PieceType powerupType, Vector2 dingDongSpawnPosition)
{
    UpdateEventStats(GetEventGoalType_Powerup(powerupType), 1);
    ShowDingDong(GetEventGoalType_Powerup(powerupType), 1, dingDongSpawnPosition);
}

void PieceCollectionManager::NotifyComboFormed(Vector2 dingDongSpawnPosition)
{
    UpdateEventStats(Match3EventGoalTypes::CombosMade, 1);
    ShowDingDong(Match3EventGoalTypes::CombosMade, 1, dingDongSpawnPosition);
}

void PieceCollectionManager::NotifyPieceReplacedByPowerupEvent(Match3EventGoalTypes replacedGemType,
                                                               int replacedGemAmount, Match3EventGoalTypes powerupType,
                                                               int powerupAmount)
{
    // Replaced gems and the powerups made from them are two separate counts, each with its own
    // amount. Nothing is shown over the board here.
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
    case PieceType::NONE:
    case PieceType::COIN: return None;
    // Powerups are known but are not collected as goals; they count through
    // GetEventGoalType_Powerup when they are formed. None and Unknown have the same effect on the
    // stats.
    default: return Piece::IsPowerup(pieceType) ? None : Unknown;
    }
}

Match3EventGoalTypes PieceCollectionManager::GetEventGoalType_Obstacle(ObstacleType obstacleType)
{
    using enum Match3EventGoalTypes;
    switch (obstacleType)
    {
    case ObstacleType::GRASS:
    // The numbered variants share one event type, so GRASS and GRASS_2 both count as Grass, and
    // CRATE to CRATE_4 as Crates.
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
    case ObstacleType::NONE:
    case ObstacleType::HELPER: return None;
    default: return Unknown;
    }
}

Match3EventGoalTypes PieceCollectionManager::GetEventGoalType_Powerup(PieceType powerupType)
{
    using enum Match3EventGoalTypes;
    switch (powerupType)
    {
    case PieceType::ROCKET_VERTICAL:
    // Events do not tell the two directions apart: one vertical and one horizontal rocket make two
    // RocketsMade.
    case PieceType::ROCKET_HORIZONTAL: return RocketsMade;
    case PieceType::BOMB: return BombsMade;
    case PieceType::HELICOPTER: return HelicoptersMade;
    case PieceType::DISCO: return DiscoBallsMade;
    default: return Unknown;
    }
}

void PieceCollectionManager::Reset()
{
    for (const Ref<ObstacleFlyingPieceSpawner>& spawner : _obstacleFlyingPieceSpawners)
        spawner->Reset();
    // The spawner of flying pieces is optional, here as in the two methods below.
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
    _onMoveComplete(movedPiece, swappedPiece, swappedPieceType);
}
}
