#pragma once

#include "Obstacle.h"

#include "engine/world/Template.h"

namespace Bingo
{
// Puts obstacles on the squares of a new card.
class ObstacleSpawner : public Component
{
public:
    static inline Ref<ObstacleSpawner> Instance;

    void Spawn(Obstacle::ObstacleType type, Tile& tile); // a kind without a template is left out
    const Template* GetPrefab(Obstacle::ObstacleType type) const;

    void OnCreated() override { Instance = this; }

private:
    std::vector<Asset<Template>> _prefabs;

    FIELDS(_prefabs)
};
}
