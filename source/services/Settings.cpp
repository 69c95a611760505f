/*
 * Looks up a service's setting in the environment first, then in services.json, and else gives the
 * fallback. The file is read at the first question that the environment doesn't answer and kept
 * until a reset; the environment is asked each time.
 */
#include "Settings.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Phases.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace
{
using Table = std::map<std::string, std::map<std::string, std::string>>;
std::optional<Table> table; // as of the first question

AT_START(Phases::AddReset([] { table.reset(); }));

Table Read()
{
    Table read;
    std::ifstream file(Preferences::GetFolder() + "/services.json");
    // Without a folder the path would point to the root of the disk, so nothing is read then.
    if (Preferences::GetFolder().empty() || !file)
        return read;
    std::ostringstream text;
    text << file.rdbuf();
    Json::Problems problems;
    Json::Read(text.str(), read, &problems);
    for (const Json::Problem& problem : problems) // without the values: some are keys
        Log::Error("services.json:{}: not understood", problem.Line);
    return read;
}

// The service "store" and the key "Behaviour" give VELMORA_STORE_BEHAVIOUR.
std::string VariableOf(const std::string& service, const std::string& key)
{
    std::string name = "VELMORA_" + service + "_" + key;
    for (char& letter : name)
        letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return name;
}
}

std::string Settings::Get(const std::string& service, const std::string& key, const std::string& fallback)
{
    // A variable that is set but empty counts too: it hides the entry in the file, and HasAddress
    // then says no.
    if (const char* variable = std::getenv(VariableOf(service, key).c_str()))
        return variable;
    if (!table)
        table = Read();
    const auto entries = table->find(service);
    if (entries == table->end() || !entries->second.contains(key))
        return fallback;
    return entries->second.at(key);
}

bool Settings::HasAddress(const std::string& service)
{
    const char* const key = service == "loyalty" ? "LoginAddress" : "Address"; // the programme has two hosts
    return !Get(service, key).empty();
}
