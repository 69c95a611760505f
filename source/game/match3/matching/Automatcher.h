#pragma once

#include "engine/Component.h"

namespace Match3
{
// Finds the matches that falling pieces make, every frame.
class Automatcher : public Component
{
public:
    static inline Ref<Automatcher> Instance;

    void OnPieceReachedRest() {}
    void OnPieceChangedTile() {}
};
}
