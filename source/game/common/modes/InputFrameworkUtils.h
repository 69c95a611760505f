#pragma once

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/world/Physics.h"

#include <algorithm>
#include <optional>

// Where the player points and what is there, for modes that aim.
class InputFrameworkUtils
{
public:
    static Vector2 MousePosition2D(const Camera& referenceCamera)
    {
        return referenceCamera.ScreenToWorld(Input::GetPosition());
    }
    static bool DidTap() { return Input::WentDown(); }

    // All the things of type T under the pointer, on these layers and no deeper than this. None rather than an empty list.
    template <class T>
    static std::optional<std::vector<T*>> GetPickObjects(const Camera& referenceCamera, std::uint32_t layerMask,
                                                         float testDistance)
    {
        std::vector<T*> picked;
        for (const Object* object : Pick(referenceCamera, layerMask, testDistance))
            if (T* wanted = object->Get<T>())
                picked.push_back(wanted);
        return picked.empty() ? std::nullopt : std::optional(picked);
    }
    // The nearest thing, if it is a T.
    template <class T>
    static T* GetPickTopmostObject(const Camera& referenceCamera, std::uint32_t layerMask, float testDistance)
    {
        const std::vector<Object*> objects = Pick(referenceCamera, layerMask, testDistance);
        const auto nearest = std::ranges::min_element(objects, {}, &DepthOf);
        return nearest == objects.end() ? nullptr : (*nearest)->Get<T>();
    }

private:
    static float DepthOf(const Object* object) { return object->GetWorld().Depth; }
    static std::vector<Object*> Pick(const Camera& referenceCamera, std::uint32_t layerMask, float testDistance)
    {
        std::vector<Object*> objects;
        for (const Hit& hit : Physics::At(MousePosition2D(referenceCamera), layerMask))
            if (DepthOf(&hit.What->GetObject()) - DepthOf(&referenceCamera.GetObject()) <= testDistance)
                objects.push_back(&hit.What->GetObject());
        return objects;
    }
};
