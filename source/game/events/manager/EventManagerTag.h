#pragma once

#include <string_view>

namespace Common
{
// Before all that the EventManager, and the classes it is made of, write to the log.
inline constexpr std::string_view EventManagerTag = "<color=cyan>[EventManager]</color>";
}
