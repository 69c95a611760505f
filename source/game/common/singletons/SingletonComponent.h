#pragma once

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/world/Component.h"
#include "engine/world/World.h"

namespace SoundManager
{
// A component that exists once. When none has registered, the first one found in the loaded scenes is taken.
template <class T>
class SingletonComponent : public Component
{
public:
    static T* Instance()
    {
        if (!instance)
            instance = World::First<T>();
        if (!instance)
            Log::Warning("[SingletonComponent] Returning null instance for component of type {}.", TypeName<T>());
        return instance;
    }
    static bool Exists() { return static_cast<bool>(instance); }

    // Destroys this object and answers false when another one is registered.
    bool SetInstance()
    {
        if (instance && instance != static_cast<T*>(this))
        {
            Log::Warning("[SingletonComponent] Instance already set for type {}", TypeName<T>());
            GetObject().Destroy();
            return false;
        }
        instance = static_cast<T*>(this);
        return true;
    }

    void OnCreated() override { SetInstance(); }

private:
    static inline Ref<T> instance;
};
}
