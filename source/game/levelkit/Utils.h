#pragma once

#include "engine/core/Random.h"
#include "engine/core/Vector.h"
#include "engine/drawing/Camera.h"
#include "engine/world/Physics.h"

#include <algorithm>

// What moving, choosing and picking things have in common in the modes that play with balls and cards.
class Utils
{
public:
    // One step towards the target. Who stands there has arrived, a hair's breadth included.
    static Vector2 MoveTowards(Vector2 src, Vector2 dest, float maxMoveDist)
    {
        return HasArrived(src, dest) ? dest : ::MoveTowards(src, dest, maxMoveDist);
    }
    static bool HasArrived(Vector2 place, Vector2 dest) { return (dest - place).LengthSquared() < 1e-10f; }

    template <class T>
    static T ChooseRandom(const std::vector<T>& options) // at least one
    {
        return Random::Play().Pick(options);
    }
    template <class T>
    static std::vector<T> ChooseRandom(std::vector<T> options, int count) // all, where there are fewer
    {
        Random::Play().Shuffle(options);
        options.resize(std::min<std::size_t>(options.size(), std::max(count, 0)));
        return options;
    }

    // Only a T on the very object that is hit counts. None without a camera.
    template <class T>
    static T* GetObjectUnderMouse(Vector2 mousePos, std::uint32_t layerMask)
    {
        const Camera* camera = Camera::GetMain();
        if (!camera)
            return nullptr;
        const std::vector<Hit> hits = Physics::At(camera->ScreenToWorld(mousePos), layerMask);
        return hits.empty() ? nullptr : hits.front().What->GetObject().template Get<T>();
    }
};
