#pragma once

#include "ConfigFile.h"

namespace Common
{
struct NestedConfigOption
{
    int IntConfig = 0;
    FIELDS(IntConfig)
};

// What a new mode's level file can start from.
struct ExampleConfigFile : ConfigFile<ExampleConfigFile>
{
    std::string LevelName = "MyLevel";
    std::vector<NestedConfigOption> NestedOptionList{{}};
    FIELDS(LevelName, NestedOptionList)
};
}
