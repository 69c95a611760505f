#pragma once

#include "engine/interface/ScrollView.h"

namespace Common
{
// Where a list that scrolls up and down has to stand, as its normalized position, so that one row is in the middle.
float GetScrollPositionFor(const ScrollView& list, const Object& row);
}
