#pragma once

#include "engine/core/Json.h"
#include "engine/core/Log.h"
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
    static const T* LoadResource(std::string name)
    {
        if (name.empty())
            name = ShortName<T>();
        static std::map<std::string, T> loaded;
        if (const auto known = loaded.find(name); known != loaded.end())
            return &known->second;
        T settings;
        if (!Read(name, TypeOf<T>(), &settings))
        {
            if constexpr (requires { T::InstantiateDefault; })
                Log::Warning("Using a default {}, according to InstantiateDefault attribute", name);
            else
                return nullptr;
        }
        if constexpr (requires { settings.From; })
            if (const T* base =
                    settings.From.empty() || settings.From == name ? nullptr : LoadResource<T>(settings.From))
            {
                settings = *base;
                Read(name, TypeOf<T>(), &settings);
            }
        return &loaded.emplace(name, std::move(settings)).first->second;
    }

    template <class T>
    static std::string ShortName() // without its namespace
    {
        const std::string full = TypeName<T>();
        return full.substr(full.rfind(':') + 1);
    }

private:
    static bool Read(const std::string& name, const Type& type, void* settings);
};
}

// Lets a component name its settings: Asset<Common::GameLevelsConfigScriptableObject>.
#define SETTINGS_ASSET(type)                                                                                           \
    template <>                                                                                                        \
    struct AssetSource<type>                                                                                           \
    {                                                                                                                  \
        static const type* Find(const std::string& name)                                                               \
        {                                                                                                              \
            return Common::ScriptableObjectExtensions::LoadResource<type>(name);                                       \
        }                                                                                                              \
        static bool Exists(const std::string& name) { return Assets::Exists("settings/" + name + ".json"); }           \
    };
