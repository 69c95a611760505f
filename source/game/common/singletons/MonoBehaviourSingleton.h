#pragma once

#include "InitializableMonoBehaviour.h"

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/world/World.h"

namespace Common
{
// A component that exists once and survives scene changes; a later one destroys its whole object. A class that declares
// `static constexpr bool InstantiateDefault = true` is made when it is first asked for.
template <class T>
class MonoBehaviourSingleton : public InitializableMonoBehaviour
{
public:
    // The registered one; absent, with a warning, when there is none.
    static T* Instance()
    {
        if (_instance)
            return _instance;
        if constexpr (requires { T::InstantiateDefault; })
        {
            if (!IsQuitting())
                _instance = &Object::Create("").template Add<T>();
        }
        else
            Log::Warning("{} Instance is null", TypeName<T>());
        return _instance;
    }
    // The same question without the warning, and nothing is made.
    static bool Exists() { return static_cast<bool>(_instance); }

    // Whether this is, or now becomes, the registered one.
    bool SetInstance()
    {
        if (_instance && _instance != static_cast<T*>(this))
        {
            GetObject().Destroy();
            return false;
        }
        _instance = static_cast<T*>(this);
        if (SettingDontDestroyOnLoad())
            GetObject().MakePersistent();
        return true;
    }

    bool Initialized() const override { return Instance() != nullptr; }
    virtual bool SettingDontDestroyOnLoad() const { return true; }

    void OnCreated() override { SetInstance(); }
    void OnDestroyed() override
    {
        if (_instance != static_cast<T*>(this))
            return;
        _instance = nullptr;
        if (SettingDontDestroyOnLoad())
            _quitting = World::GetRun();
    }
    void OnQuitting() override { _quitting = World::GetRun(); }

private:
    static inline Ref<T> _instance;
    static inline int _quitting = -1; // the run of the game in which it ended; the next one starts afresh

    static bool IsQuitting() { return _quitting == World::GetRun(); }
};
}
