#pragma once

#include "engine/core/Fields.h"

#include <string>

namespace Common::TutorialKit
{
// What a level file says about its tutorial.
struct TutorialGameInfo
{
    std::string Name;
    bool TriggerOnStart = false;
    int DelayStartUntilTutorialStage = -1; // the stage that brings in the board; below 0 the board comes first

    FIELDS(Name, TriggerOnStart, DelayStartUntilTutorialStage)
};
}
