/*
 * Reads settings records from JSON without knowing their types: the caller supplies the type's
 * fields and the functions that make and delete a record. Load keeps each finished record under
 * its type and name, so later calls get the same pointer, valid until the program ends.
 */
#include "ScriptableObjectExtensions.h"

#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace Common
{
namespace
{
std::string KeyOf(const std::string& name)
{
    return "settings/" + name + ".json";
}

bool ReadSettings(const std::string& name, const Type& type, void* settings)
{
    const std::string key = KeyOf(name);
    const auto text = Assets::ReadText(key);
    if (!text)
        return false;
    Json::Problems problems;
    const bool isRead = Json::Read(*text, type, settings, &problems);
    for (const Json::Problem& problem : problems)
        Log::Error("{}:{}: {}", key, problem.Line, problem.Text);
    return isRead;
}

std::string GetBase(const Type& type, const void* settings)
{
    const Field* from = type.Fields ? type.Fields().Find("From") : nullptr;
    // The cast needs a text field, so a From of another kind counts as none.
    return from && from->What->What == Kind::Text ? *static_cast<const std::string*>(from->In(settings)) : "";
}
}

bool ScriptableObjectExtensions::Exists(const std::string& name)
{
    return Assets::Exists(KeyOf(name));
}

const void* ScriptableObjectExtensions::Load(const std::string& name, const Type& type, const Maker& maker)
{
    using Settings = std::unique_ptr<void, void (*)(void*)>;
    static std::map<std::pair<const Type*, std::string>, Settings> loaded;
    if (const auto known = loaded.find({&type, name}); known != loaded.end())
        return known->second.get();
    Settings settings(maker.Make(), maker.Delete);
    // Without a default a failed read is not stored, so the next call tries the file again.
    if (!ReadSettings(name, type, settings.get()))
    {
        if (!maker.HasDefault)
            return nullptr;
        Log::Warning("Using a default {}, according to InstantiateDefault attribute", name);
    }
    if (const std::string from = GetBase(type, settings.get()); !from.empty() && from != name)
        if (const void* base = Load(from, type, maker))
        {
            // The copy overwrites what was read, so the file is read once more on top: the values
            // it gives win, and the rest come from the base.
            type.Copy(settings.get(), base);
            ReadSettings(name, type, settings.get());
        }
    return loaded.emplace(std::pair(&type, name), std::move(settings)).first->second.get();
}
}
