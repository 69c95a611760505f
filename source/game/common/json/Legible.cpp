/*
 * Judges how much of a stored record could be read, and puts aside the text of one that could not.
 */
#include "Legible.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
Legible ReadLegible(const std::string& json, const Type& type, void* record)
{
    const auto write = [&] { return Json::Write(type, record, Json::Form::Compact, false); };
    const std::string before = write();
    Json::Problems problems;
    if (!Json::Read(json, type, record, &problems))
        return Legible::Nothing;
    if (std::ranges::all_of(problems, &Json::Problem::IsUnknownField))
        return Legible::Whole;
    // Comparing the texts shows whether any field took a new value; a readable value equal to the
    // old one doesn't count.
    return write() == before ? Legible::Nothing : Legible::Partly;
}

void KeepOriginal(const std::string& key, const std::string& json)
{
    constexpr int most = 5; // then the latest makes way
    std::string place = key + "_ORIGINAL";
    // Stops at the first place that is free or already holds this text, so the same text takes no
    // second place. With five different ones stored, a sixth overwrites "_ORIGINAL5".
    for (int number = 2; number <= most && Preferences::Has(place) && Preferences::GetText(place) != json; ++number)
        place = key + "_ORIGINAL" + std::to_string(number);
    Preferences::SetText(place, json);
}
}
