#pragma once

#include "engine/core/Named.h"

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

struct Layer;
struct Sorting;
}

using LayerName = Named<Layers::Layer>;
using SortingLayerName = Named<Layers::Sorting>;

template <>
struct AssetSource<Layers::Layer>
{
    static bool Exists(const std::string& name) { return Layers::Find(name).has_value(); }
};

template <>
struct AssetSource<Layers::Sorting>
{
    static bool Exists(const std::string& name) { return Layers::FindSorting(name).has_value(); }
};
