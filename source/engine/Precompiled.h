#pragma once

// What nearly every source file includes; compiled once per folder.

#include "Component.h"
#include "Template.h"
#include "World.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>
