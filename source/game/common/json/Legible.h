#pragma once

#include "engine/core/Fields.h"

#include <string>

namespace Common
{
// How much of a player's record can be read, from a save or from the server. Fields of another version are no harm.
enum class Legible
{
    Nothing,
    Partly,
    Whole
};

// One odd value costs only itself: its field stays as the record has it.
Legible ReadLegible(const std::string& json, const Type& type, void* record);
template <class Record>
Legible ReadLegible(const std::string& json, Record& record)
{
    return ReadLegible(json, TypeOf<Record>(), &record);
}

// What couldn't be read is lost with the next save: whoever helps the player finds it here.
void KeepOriginal(const std::string& key, const std::string& json);
}
