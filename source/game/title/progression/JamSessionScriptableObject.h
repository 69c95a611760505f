#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"

// A run of random levels after the last authored one.
struct JamSessionScriptableObject
{
    int NumLevelsToComplete = 8;
    FIELDS(NumLevelsToComplete)
};
SETTINGS_ASSET(JamSessionScriptableObject)
