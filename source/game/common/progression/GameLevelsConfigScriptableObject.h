#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
// How many levels were authored, and which of them the random levels after the last one leave out.
struct GameLevelsConfigScriptableObject
{
    int MaxLevel = 1;
    int DebugMaxLevel = 1;
    std::vector<int> ExcludedLevelIndices;
    FIELDS(MaxLevel, DebugMaxLevel, ExcludedLevelIndices)
};
}
SETTINGS_ASSET(Common::GameLevelsConfigScriptableObject)
