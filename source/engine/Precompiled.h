#pragma once

// What nearly every source file includes; compiled once per folder.

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "engine/world/World.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>
