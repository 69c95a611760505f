#pragma once

#include "engine/Component.h"

namespace Match3
{
class Obstacle;
class Piece;
struct LevelConfigFile;

// What firing powerups tell each other.
class BurstsDataManager : public Component
{
public:
    static inline Ref<BurstsDataManager> Instance;

    void Init(const LevelConfigFile& /*config*/) {}
    // No helicopter aims at it any more.
    void RemoveHelicopterTarget(Obstacle* /*obstacle*/) {}
    void RemoveHelicopterTarget(Piece* /*piece*/) {}
};
}
