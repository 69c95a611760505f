#include "RemoteConfig.h"

#include "StandIn.h"
#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/Phases.h"

namespace
{
StandIn configService("config");
Action<bool> fetchCompleted;

using Values = std::map<std::string, std::string>;
std::optional<Values> values; // none before anyone looked

AT_START(Phases::AddReset(
    []
    {
        fetchCompleted.Clear();
        values.reset();
    }));

// Values stand there as they are, {"Key": {"min": "1.2"}}, and are handed out as text.
std::optional<Values> Read(const std::string& text)
{
    if (text.empty())
        return std::nullopt;
    std::optional<Values> read = Json::ReadMembers(text);
    if (!read)
        Log::Error("The remote configuration can't be read");
    return read;
}

Values ReadBuiltIn()
{
    return Read(Assets::ReadText("tables/remote_config.json").value_or("")).value_or(Values());
}

const Values& GetValues()
{
    // Saved text that is empty or unreadable leaves the values unset, so the built-in ones follow;
    // ReadBuiltIn gives at least an empty map.
    if (!values)
        values = Read(configService.Load());
    if (!values)
        values = ReadBuiltIn();
    return *values;
}

void TakeOver()
{
    // Starting from the built-in table drops keys that only an earlier fetch had set.
    values = ReadBuiltIn();
    for (const auto& [key, value] : configService.GetAnswers())
        (*values)[key] = value;
    configService.Save(Json::Write(*values));
}

Task<> FetchValues()
{
    const Verdict verdict = co_await configService.Ask();
    if (verdict)
        TakeOver();
    else
        Log::Warning("The remote configuration could not be fetched; the last one holds");
    fetchCompleted(static_cast<bool>(verdict));
}
}

void RemoteConfig::Fetch()
{
    FetchValues();
}

Action<bool>& RemoteConfig::FetchCompleted()
{
    return fetchCompleted;
}

std::string RemoteConfig::GetText(const std::string& key, const std::string& fallback)
{
    const auto found = GetValues().find(key);
    return found == GetValues().end() ? fallback : found->second;
}

std::vector<std::string> RemoteConfig::GetKeys()
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : GetValues())
        keys.push_back(key);
    return keys;
}

std::string RemoteConfig::GetAssignmentHash()
{
    // FNV-1a: the same on every machine, unlike std::hash.
    std::uint64_t hash = 14695981039346656037u;
    // The map is sorted by key, so equal values give equal text. The cast keeps letters beyond
    // ASCII from being widened as negative numbers where char is signed.
    for (const char letter : Json::Write(GetValues()))
        hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    return fmt::format("{:016x}", hash);
}
