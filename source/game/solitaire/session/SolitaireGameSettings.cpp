#include "SolitaireGameSettings.h"

#include "engine/testing/ContentCheck.h"

namespace Solitaire
{
namespace
{
AT_START(ContentCheck::AddRecord<SolitaireGameSettings>("settings/SolitaireGameSettings.json"));
}

const DifficultyLevelDescription* SolitaireGameSettings::GetDifficultyLevel(DifficultyLevel difficulty) const
{
    const auto found =
        std::ranges::find(DifficultyLevelDescriptions, difficulty, &DifficultyLevelDescription::Difficulty);
    return found == DifficultyLevelDescriptions.end() ? nullptr : &*found;
}
}
