/*
 * Gives the mode its own settings type, which adds no fields to those of the level kit.
 */
#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/LevelKitSettings.h"

namespace Solitaire
{
struct SolitaireGameSettings : LevelKitSettings<DifficultyLevelDescription>
{
    FIELDS_OF(LevelKitSettings<DifficultyLevelDescription>)
};
}

SETTINGS_ASSET(Solitaire::SolitaireGameSettings)
