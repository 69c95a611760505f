#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace SoundManager
{
// Settings that exist once, under the name of their class; with their defaults when there is no such file.
template <class T>
class SingletonScriptableObject
{
public:
    static const T& Instance()
    {
        static const T* const instance = Find();
        return *instance;
    }

private:
    static const T* Find()
    {
        using Settings = Common::ScriptableObjectExtensions;
        if (const T* stored = Settings::LoadResource<T>(""))
            return stored;
        Log::Info("Creating Resources/{}.asset", Settings::ShortName<T>());
        static const T made;
        return &made;
    }
};
}
