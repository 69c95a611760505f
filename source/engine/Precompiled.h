#pragma once

// What nearly every source file includes; compiled once per folder.

#include "engine/animation/Animator.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/drawing/Picture.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Rectangle.h"
#include "engine/world/Component.h"
#include "engine/world/Task.h"
#include "engine/world/Template.h"
#include "engine/world/World.h"

#include <algorithm>
#include <array>
#include <fmt/core.h>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>
