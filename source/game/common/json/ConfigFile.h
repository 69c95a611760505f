#pragma once

#include "engine/core/Files.h"
#include "engine/core/Json.h"

namespace Common
{
// The base of level files: T is the level's own record.
template <class T>
struct ConfigFile
{
    // False when it can't be written; the file is then as it was.
    bool SaveToFile(const std::string& destination) const
    {
        return Files::Replace(destination, Json::Write(static_cast<const T&>(*this), Json::Form::Indented));
    }
    std::string Summarize() const { return "Override this function to add a summary of the config!"; }
};
}
