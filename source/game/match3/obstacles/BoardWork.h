#pragma once

#include "engine/core/Ref.h"

class Object;

namespace Match3
{
// While an obstacle works the level doesn't end, and nothing is dealt anew.
class BoardWork
{
public:
    void Begin();
    void End();

private:
    Ref<Object> _mark; // stands among the exploding obstacles
};
}
