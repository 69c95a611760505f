#pragma once

#include "engine/core/Fields.h"

namespace CoreKit
{
// How a level ended.
struct GameModeCompletionData
{
    int Stars = 0;
    bool Complete = false;
    FIELDS(Stars, Complete)
};
}
