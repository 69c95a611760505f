#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Objects lie on one of 32 layers, which cameras and physics queries choose by mask; what is drawn lies on a sorting
// layer, the first one farthest away. Both are named in content/tables/layers.json.
namespace Layers
{
constexpr std::uint32_t All = ~0u;

std::optional<int> Find(std::string_view name);
std::uint32_t Mask(std::string_view name); // 0 and a log line for an unknown one
std::optional<int> FindSorting(std::string_view name);
}
