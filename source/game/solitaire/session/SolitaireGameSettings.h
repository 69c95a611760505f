#pragma once

#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/goals/LevelGoals.h"

namespace Solitaire
{
struct SolitaireGameSettings
{
    std::vector<DifficultyLevelDescription> DifficultyLevelDescriptions;
    ::GoalImages GoalImages;
    Asset<Template> InGameSettingsPrefab;

    const DifficultyLevelDescription* GetDifficultyLevel(DifficultyLevel difficulty) const; // none: an unknown one

    FIELDS(DifficultyLevelDescriptions, GoalImages, InGameSettingsPrefab)
};
}

SETTINGS_ASSET(Solitaire::SolitaireGameSettings)
