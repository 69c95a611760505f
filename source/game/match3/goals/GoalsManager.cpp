/*
 * Counts goal progress under text keys and finds the goal and picture that belong to a piece or
 * obstacle. Writing and reading both pass through GetGoalKey, which looks at the goals of the
 * running mode and at the counters already there.
 */
#include "GoalsManager.h"

#include "Goal.h"

#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::GoalsManager)

namespace Match3
{
void GoalsManager::OnCreated()
{
    Instance = this;
}

void GoalsManager::Increment(GoalType goalType, PieceType colorType, int val)
{
    _stats[GetGoalKey(goalType, colorType)] += val;
}

int GoalsManager::GetCurrentVal(GoalType goalType, PieceType colorType, int defaultVal) const
{
    // Looked up without creating an entry, since an exact key that exists wins over the goal of
    // any colour in GetGoalKey.
    const auto stat = _stats.find(GetGoalKey(goalType, colorType));
    return stat == _stats.end() ? defaultVal : stat->second;
}

bool GoalsManager::IsAlwaysColorlessGoal(GoalType goalType)
{
    return goalType == GoalType::DUCK || goalType == GoalType::BIGDUCK;
}

std::string GoalsManager::GetGoalKey(GoalType goalType, PieceType colorType) const
{
    const Goal exact{goalType, IsAlwaysColorlessGoal(goalType) ? PieceType::NONE : colorType};
    const Goal anyColor{goalType, PieceType::DISCO};
    GameModeBase* mode = GameModeBase::Instance;
    // With a goal CRATE,DISCO and none for CRATE,RED, a red crate counts under CRATE,DISCO. If
    // CRATE,RED is a goal or already has a counter, it counts there.
    if (!mode || _stats.contains(exact.GetKeyString()) || mode->ContainsGoal(exact) || !mode->ContainsGoal(anyColor))
        return exact.GetKeyString();
    return anyColor.GetKeyString();
}

Asset<Picture> GoalsManager::GetGoalSprite(GoalType goalType, PieceType colorType)
{
    return GetGoalSprite(*GameModeBase::Instance->GameSettings, goalType, colorType);
}

Asset<Picture> GoalsManager::GetGoalSprite(const Match3GameSettings& settings, GoalType goalType, PieceType colorType)
{
    if (IsAlwaysColorlessGoal(goalType))
        colorType = PieceType::NONE;
    for (const GoalImage& image : settings.GoalImages)
        if (image._goalType == goalType)
            for (const PieceTypeSpritePair& colored : image._coloredSprites)
                if (colored._pieceType == colorType)
                    return colored._sprite;
    // Most things look the same in every colour, and in every mode.
    if (colorType != PieceType::NONE)
        return GetGoalSprite(settings, goalType, PieceType::NONE);
    // Just the colourless case gets this far, so the settings named by From are asked for NONE.
    // Their chain must not lead back to itself.
    const Match3GameSettings* others =
        settings.From.empty() ? nullptr
                              : Common::ScriptableObjectExtensions::LoadResource<Match3GameSettings>(settings.From);
    return others ? GetGoalSprite(*others, goalType, colorType) : Asset<Picture>();
}

GoalType GoalsManager::GetPieceGoal(PieceType pieceType)
{
    const std::string name = NameOf(pieceType);
    // Types up to DISCO get the prefix, so RED looks for GEMS_RED; later ones use their own name.
    return ValueOf<GoalType>(pieceType > PieceType::DISCO ? name : "GEMS_" + name).value_or(GoalType::NONE);
}

GoalType GoalsManager::GetObstacleGoal(ObstacleType obstacleType)
{
    const std::string name = NameOf(obstacleType);
    // CRATE_3 is cut to CRATE; a name without an underscore stays whole, because substr then runs
    // to the end.
    return ValueOf<GoalType>(name.substr(0, name.find('_'))).value_or(GoalType::NONE);
}
}
