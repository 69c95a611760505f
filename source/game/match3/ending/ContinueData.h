#pragma once

#include "engine/core/Fields.h"

namespace Match3
{
struct ContinueBoosterInfo
{
    std::string Name; // for whoever edits the table
    int NumKey = 0;
    int Amount = 0;
    FIELDS(Name, NumKey, Amount)
};

// What one continue costs, and what comes with its moves.
struct ContinueData
{
    int Cost = 0;
    std::vector<ContinueBoosterInfo> BoostersToSpawn;
    FIELDS(Cost, BoostersToSpawn)
};
}
