/*
 * Sends matched pieces flying from their tiles, spaced out in time. NotifyMatch queues pieces per
 * tile, and one routine per tile empties its queue and then removes it. An entry in _spawns
 * therefore means that a routine is running.
 */
#include "FlyingPieceUISpawner.h"

#include "FlyToUIParent.h"
#include "FlyingPieceUI.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Template.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/GemSpawnObstacleManager.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::FlyingPieceUISpawner)

namespace Match3
{
void FlyingPieceUISpawner::NotifyMatch(PieceType pieceType, Tile* spawnTile)
{
    if (_disableFlyingPieces || !spawnTile)
        return;
    // Asked before the next line, where operator[] creates the entry and would make every tile
    // look busy.
    const bool isRunning = _spawns.contains(spawnTile);
    _spawns[spawnTile].push_back(pieceType);
    if (!isRunning)
        StartRoutine(SpawnFrom(spawnTile));
}

Routine FlyingPieceUISpawner::SpawnFrom(Ref<Tile> tile)
{
    // The tile is held as a Ref and tested on each round, since it may disappear during the delay.
    while (tile && !_spawns[tile].empty())
    {
        const PieceType next = _spawns[tile].front();
        _spawns[tile].pop_front();
        SpawnFlyingPieceUI(next, *tile);
        // Also waits after the last piece, so a match reported meanwhile joins this queue and
        // keeps its distance.
        co_await Seconds{_spawnDelay};
    }
    // Lets the next match on this tile start a new routine.
    _spawns.erase(tile);
}

void FlyingPieceUISpawner::SpawnFlyingPieceUI(PieceType pieceType, const Tile& spawnTile)
{
    const Vector2 pixel = Camera::GetMain()->WorldToScreen(spawnTile.GetObject().GetPosition());
    const FlyToUIParent& sky = *FlyToUIParent::Instance;
    Object* parent = &sky.GetRectTransform();
    if (pieceType == PieceType::PURPLE && sky.GetMagicHatFlyToUIParent() &&
        GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT))
        parent = sky.GetMagicHatFlyToUIParent(); // the hat takes them in
    Object& flyer = Object::Create(*GameModeBase::Instance->GameSettings->FlyingPieceUIPrefab,
                                   Canvas::ScreenToWorld(pixel), parent);
    flyer.Get<FlyingPieceUI>()->Init(pieceType);
}

void FlyingPieceUISpawner::Reset()
{
    // Clearing the queues alone would leave waiting routines alive beside new ones for the same
    // tiles.
    StopRoutines();
    _spawns.clear();
    _disableFlyingPieces = false;
}
}
