#pragma once

#include "engine/core/Fields.h"
#include "engine/core/TypeName.h"

namespace Common
{
// Settings assets: records of type T in content/settings/NAME.json, read once.
class ScriptableObjectExtensions
{
public:
    // None when there is no such file, unless T declares `static constexpr bool InstantiateDefault = true`: then one
    // with its defaults, and a warning. An empty name means T's own. Where T has a field "From", it may name other
    // settings to start with.
    template <class T>
    static const T* LoadResource(const std::string& name)
    {
        constexpr bool hasDefault = requires
        {
            T::InstantiateDefault;
        };
        return static_cast<const T*>(Load(
            name.empty() ? ShortName<T>() : name, TypeOf<T>(),
            {[]() -> void* { return new T(); }, [](void* settings) { delete static_cast<T*>(settings); }, hasDefault}));
    }

    template <class T>
    static std::string ShortName() // without its namespace
    {
        const std::string full = TypeName<T>();
        return full.substr(full.rfind(':') + 1);
    }

    static bool Exists(const std::string& name);

private:
    struct Maker
    {
        void* (*Make)();
        void (*Delete)(void*);
        bool HasDefault;
    };
    static const void* Load(const std::string& name, const Type& type, const Maker& maker);
};

// Where Asset<T> finds settings.
template <class T>
struct SettingsSource
{
    static const T* Find(const std::string& name) { return ScriptableObjectExtensions::LoadResource<T>(name); }
    static bool Exists(const std::string& name) { return ScriptableObjectExtensions::Exists(name); }
};
}

// Lets a component name its settings: Asset<Common::GameLevelsConfigScriptableObject>.
#define SETTINGS_ASSET(type)                                                                                           \
    template <>                                                                                                        \
    struct AssetSource<type> : Common::SettingsSource<type>                                                            \
    {                                                                                                                  \
    };
