#pragma once

#include "engine/drawing/Camera.h"

#include <vector>

namespace Common
{
// Lets a board show above what usually covers it: the other cameras go behind it for a while.
class CameraDepths
{
public:
    void Remember(const std::vector<Ref<Camera>>& cameras);
    void PushBack(int depth); // the first one; each other one behind the one before
    void Restore();

private:
    struct Place
    {
        Ref<Camera> Which;
        int Depth;
    };
    std::vector<Place> _places;
};
}
