#pragma once

#include "engine/Component.h"

namespace Match3
{
class Obstacle;
struct LevelConfigFile;

// What firing powerups tell each other.
class BurstsDataManager : public Component
{
public:
    static inline Ref<BurstsDataManager> Instance;

    void Init(const LevelConfigFile& /*config*/) {}
    void RemoveHelicopterTarget(Obstacle* /*obstacle*/) {} // no helicopter aims at it any more
};
}
