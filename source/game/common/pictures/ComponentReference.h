#pragma once

#include "engine/core/Log.h"
#include "engine/world/Template.h"

namespace Common
{
// A template that carries a T, and the count of the copies that live. Templates are at hand, so a copy is there when the
// call returns.
template <class T>
class ComponentReference
{
public:
    explicit ComponentReference(std::string key) : _template(std::move(key)) {}

    // None when there is no such template, or no T on it.
    Ref<T> InstantiateAsync(Object* parent = nullptr, bool instantiateInWorldSpace = false)
    {
        if (!ValidateAsset(_template.Get()))
            return {};
        Object& copy = Object::Create(*_template, instantiateInWorldSpace ? nullptr : parent);
        if (instantiateInWorldSpace && parent)
            copy.SetParent(parent, true);
        ++_numReferences;
        return copy.Get<T>();
    }
    Ref<T> InstantiateAsync(Vector2 position, float rotation, Object* parent = nullptr)
    {
        const Ref<T> copy = InstantiateAsync(parent);
        if (copy)
        {
            copy->GetObject().SetPosition(position);
            copy->GetObject().SetRotation(rotation);
        }
        return copy;
    }
    void Release(const Ref<T>& copy)
    {
        if (!copy)
            return Log::Error("[ComponentReference] Attempted to release a handle that was not valid");
        copy->GetObject().Destroy();
        --_numReferences;
    }
    int CountReferences() const { return _numReferences; }

    static bool ValidateAsset(const Template* asset) { return asset && asset->GetRoot().Get<T>(); }

private:
    Asset<Template> _template;
    int _numReferences = 0;
};
}
