/*
 * Looks up templates and coin rewards in the tables of a mode's settings, taking the first entry
 * that matches. Obstacles can also be inherited from the settings named by From, while consumables
 * and coins come from this object's own tables. A missing entry gives null or 0 and, except for
 * burst rewards, an error in the log.
 */
#include "Match3GameSettings.h"

#include "engine/core/Log.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

#include <algorithm>

namespace Match3
{
const Template* Match3GameSettings::GetObstaclePrefab(ObstacleType obstacleType) const
{
    // An entry here hides the inherited one, even if its template is empty.
    const auto entry = std::ranges::find(ObstaclePrefabs, obstacleType, &ObstaclePrefabDescription::ObstacleType);
    if (entry != ObstaclePrefabs.end())
        return entry->Prefab.Get();
    // Most obstacles look the same in every mode.
    if (const auto* others =
            From.empty() ? nullptr : Common::ScriptableObjectExtensions::LoadResource<Match3GameSettings>(From))
        return others->GetObstaclePrefab(obstacleType);
    // Reached by the last settings in the chain of From, so one failed lookup logs one error.
    Log::Error("Cannot find obstacle prefab: {}", NameOf(obstacleType));
    return nullptr;
}

const Template* Match3GameSettings::GetConsumablePrefab(ConsumableType consumableType) const
{
    const auto entry = std::ranges::find(Consumables, consumableType, &ConsumablePrefabDescription::ConsumableType);
    if (entry != Consumables.end())
        return entry->Prefab.Get();
    Log::Error("Cannot find consumable prefab: {}", NameOf(consumableType));
    return nullptr;
}

int Match3GameSettings::GetCoinReward(LevelDifficulty difficulty) const
{
    const auto reward =
        std::ranges::find(LevelDifficultyCoinRewards, difficulty, &LevelDifficultyValuePair::LevelDifficulty);
    if (reward != LevelDifficultyCoinRewards.end())
        return reward->Value;
    Log::Error("Unknown difficulty: {}", NameOf(difficulty));
    return 0;
}

int Match3GameSettings::GetBurstReward(PieceType powerup) const
{
    const auto reward = std::ranges::find(EndGameBurstCoinRewards, powerup, &PieceTypeValuePair::PieceType);
    // No error here: a powerup without an entry simply earns nothing.
    return reward != EndGameBurstCoinRewards.end() ? reward->Value : 0;
}
}
