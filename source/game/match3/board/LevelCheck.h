#pragma once

#include "engine/core/Json.h"

// Finds levels whose fields are all well but that can't be played as meant. Part of the content check.
namespace Match3::LevelCheck
{
void FindMistakes(std::string_view text, Json::Problems& problems);
}
