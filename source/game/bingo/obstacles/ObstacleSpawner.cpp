/*
 * Puts an obstacle on a square, as a child of it, from the prefab whose root carries the wanted
 * kind.
 */
#include "ObstacleSpawner.h"

#include "engine/core/Log.h"
#include "game/bingo/board/Tile.h"

REGISTER_COMPONENT(Bingo::ObstacleSpawner)

namespace Bingo
{
void ObstacleSpawner::Spawn(Obstacle::ObstacleType type, Tile& tile)
{
    const Template* prefab = GetPrefab(type);
    if (!prefab || tile.Obstacle) // one covers a square; another would stay for ever
        return;
    Obstacle& obstacle = *Object::Create(*prefab, &tile.GetObject()).Get<Obstacle>();
    // Both links must stand before OnPlaced, where a crate reads its square.
    obstacle.Tile = &tile;
    tile.Obstacle = &obstacle;
    obstacle.GetObject().SetActive(true);
    obstacle.GetObject().SetLocalPosition({});
    obstacle.GetObject().SetDepth(-1);
    obstacle.OnPlaced();
}

const Template* ObstacleSpawner::GetPrefab(Obstacle::ObstacleType type) const
{
    // Each prefab in the list needs an Obstacle on its root; the first of a kind is taken.
    for (const Asset<Template>& prefab : _prefabs)
        if (prefab && prefab->GetRoot().Get<Obstacle>()->Type == type)
            return prefab.Get();
    Log::Error("Cannot find obstacle prefab: {}", NameOf(type));
    return nullptr;
}
}
