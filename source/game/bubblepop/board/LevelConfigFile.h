#pragma once

#include "BubbleTypes.h"
#include "game/common/json/ConfigFile.h"
#include "game/tutorial/TutorialGameInfo.h"

namespace BubblePop
{
struct LevelGoalsData
{
    std::string GoalType;
    int Requirement = 0;
    std::string Param; // what must drop, or "Any"

    FIELDS(GoalType, Requirement, Param)
};

// Something placed on the grid. What the type means depends on the kind of object.
struct BubbleSpawn
{
    int PositionX = 0;
    int PositionY = 0; // rows count from the ceiling
    std::string ObjectType;
    int BubbleType = 0;
    int CoverType = 0;

    FIELDS(PositionX, PositionY, ObjectType, BubbleType, CoverType)
};

struct LevelConfigFile : Common::ConfigFile<LevelConfigFile>
{
    std::string LevelName;
    std::vector<LevelGoalsData> LevelGoals;
    std::vector<int> ValidColours; // the palette of random bubbles
    std::vector<BubbleSpawn> Bubbles;
    bool IsTimed = false;
    int TimeInSeconds = 0;
    int BubbleShotsAllowed = 0;
    std::vector<int> StarGoals;
    int StartBubble = 0;
    int LevelDifficulty = 0; // a BubblePop::LevelDifficulty
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;

    BubblePop::LevelDifficulty GetLevelDifficulty() const
    {
        return static_cast<BubblePop::LevelDifficulty>(LevelDifficulty);
    }

    // After reading: takes out what lies outside the grid or can't be shot. False, with an error in the log, for a
    // level that means nothing: a random bubble without a colour, a goal of dropping what doesn't exist, or not one known
    // thing.
    bool Repair(const std::string& name);

    FIELDS(LevelName, LevelGoals, ValidColours, Bubbles, IsTimed, TimeInSeconds, BubbleShotsAllowed, StarGoals,
           StartBubble, LevelDifficulty, TutorialGameInfo)
};
}
