#pragma once

#include "engine/interface/Rectangle.h"

#include <algorithm>

// A thing that is destroyed at the end of the frame still answers; these count it as gone already.
class MonoBehaviorExtensions
{
public:
    static Object* Nullable(Object* object) { return object && !object->IsDestroyed() ? object : nullptr; }
    template <class T>
    static T* Nullable(T* component)
    {
        return component && Nullable(&component->GetObject()) ? component : nullptr;
    }
    static Object* NullableGameObject(const Component* component)
    {
        return component ? Nullable(&component->GetObject()) : nullptr;
    }
};

class CommonTransformExtensions
{
public:
    static std::vector<Object*> GetAllChildren(const Object& object) { return object.GetChildren(); }
    // Those that are switched on themselves, whatever their parents are.
    static std::vector<Object*> GetActiveChildren(const Object& object)
    {
        std::vector<Object*> children = object.GetChildren();
        std::erase_if(children, [](const Object* child) { return !child->IsActiveSelf(); });
        return children;
    }
    static int GetActiveChildCount(const Object& object) { return static_cast<int>(GetActiveChildren(object).size()); }
};

class RectTransformExtensions
{
public:
    // From its lower left corner to its upper right one; turned about, its size is negative.
    static Box GetWorldRect(const Rectangle& rectTransform)
    {
        const Box own = rectTransform.GetLocalBox();
        const Vector2 corner = rectTransform.GetObject().ToWorld(own.Min);
        return {corner, rectTransform.GetObject().ToWorld(own.Max()) - corner};
    }
    static bool WorldSpaceOverlaps(const Rectangle& overlappingRT, const Rectangle& overlappedRT)
    {
        return Upright(GetWorldRect(overlappingRT)).Overlaps(Upright(GetWorldRect(overlappedRT)));
    }

private:
    static Box Upright(const Box& box)
    {
        return {{std::min(box.Min.X, box.Max().X), std::min(box.Min.Y, box.Max().Y)},
                {std::abs(box.Size.X), std::abs(box.Size.Y)}};
    }
};
