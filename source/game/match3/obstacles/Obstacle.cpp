#include "Obstacle.h"

#include "HitterInfo.h"

#include "engine/core/Log.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/powerups/BurstsDataManager.h"

#include <algorithm>

namespace Match3
{
void Obstacle::SetSettings(const ObstacleInfo& info)
{
    if (info.Width >= 1)
        _width = info.Width;
    if (info.Height >= 1)
        _height = info.Height;
    HitsRemaining = info.HitsRemaining;
    Direction = info.Direction;
}

Tile* Obstacle::GetTile() const
{
    if (!Tiles.empty())
        return Tiles.front();
    Log::Error("No tile set");
    return nullptr;
}

bool Obstacle::IsPieceCollectObstacle() const
{
    const ObstacleType type = GetObstacleType();
    return type == ObstacleType::CURTAIN || type == ObstacleType::DRILL || type == ObstacleType::TREASUREMAP;
}

bool Obstacle::IsAdjacent(BoardPos origin) const
{
    return std::ranges::any_of(Tiles,
                               [&](const Ref<Tile>& tile)
                               {
                                   if (!tile)
                                       return false;
                                   const BoardPos way = tile->BoardPos - origin;
                                   return std::abs(way.X) <= 1 && std::abs(way.Y) <= 1;
                               });
}

bool Obstacle::BlocksGrassSpawning() const
{
    switch (GetObstacleType())
    {
    case ObstacleType::BUSH:
    case ObstacleType::MAILBOX:
    case ObstacleType::MAGICHAT:
    case ObstacleType::CAULDRON:
    case ObstacleType::SEEDBOX: return true;
    default: return false;
    }
}

bool Obstacle::DefaultCheckForAllowHit(Referable* source)
{
    if (!source)
        return true;
    const auto* hitter = dynamic_cast<const Hitter*>(source);
    if (_hitters.contains(source->Id()) && !(hitter && hitter->HitsAgain()))
        return false;
    TryAddToHitters(source);
    return true;
}

void Obstacle::TryAddToHitters(Referable* source)
{
    ++_hitters[source->Id()];
}

bool Obstacle::HandleRocketBombHits(Referable* source)
{
    const auto* rocket = dynamic_cast<const Hitter*>(source);
    HitterInfo* combination = rocket ? rocket->GetRocketBombCombination() : nullptr;
    if (!combination)
        return false;
    if (_hitters.contains(source->Id()))
        return true;

    TryAddToHitters(source);
    // Far from where the combination fired, its first rocket is the only one that counts.
    const auto earlier = _hitters.find(combination->Id());
    if (earlier != _hitters.end() && (!IsAdjacent(combination->Origin) || earlier->second >= _rocketBombComboHitLimit))
        return true;

    TryAddToHitters(combination);
    OnHit(1);
    if (BlocksMatching())
        combination->HitObstacleBlocksMatching = true;
    return true;
}

bool Obstacle::IsNewMatch(const SharedMatch& match)
{
    return !match || _matches.insert(match->Id()).second;
}

void Obstacle::RemoveFromBoard()
{
    if (!GetTile())
        return;
    for (const Ref<Tile>& tile : Tiles)
        if (tile && std::ranges::count(tile->GetObstacles(), Ref<Obstacle>(this)))
            tile->RemoveObstacle(*this);
    RemoveHelicopterTarget();
    GetObject().Destroy();
    CountObstacleMatched();
}

void Obstacle::RemoveHelicopterTarget()
{
    if (BurstsDataManager::Instance)
        BurstsDataManager::Instance->RemoveHelicopterTarget(this);
}

void Obstacle::CountObstacleMatched()
{
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->NotifyObstacleMatched(GetObstacleType(), GetObject().GetPosition());
}

void Obstacle::PlaySfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlay(id, loop);
}

void Obstacle::PlaySingleInstanceSfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlaySingle(id, loop);
}

void Obstacle::PlayRestartSfx(const std::string& id, bool loop)
{
    SoundManager::SoundManager::TryPlayRestart(id, loop);
}
}
