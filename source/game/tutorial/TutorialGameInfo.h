#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

#include <map>
#include <string>

class Object;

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

// What a level has that may need a word, and where it is to be seen: "CRATE", "POWERUP2". Descriptions aim at it by this
// name.
using TutorialSubjects = std::map<std::string, Ref<Object>>;
}
