/*
 * Translates names of layers into their places in two lists, which are read from
 * tables/layers.json at the first question and kept from then on. Without that file both lists are
 * empty and no name is found.
 */
#include "Layers.h"

#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"

#include <algorithm>
#include <vector>

namespace
{
struct LayerTable
{
    std::vector<std::string> Layers;
    std::vector<std::string> SortingLayers;

    FIELDS(Layers, SortingLayers)
};
AT_START(ContentCheck::AddRecord<LayerTable>("tables/layers.json"));

const LayerTable& Table()
{
    static const LayerTable table = []
    {
        LayerTable read;
        if (const auto text = Assets::ReadText("tables/layers.json"))
            Json::Read(*text, read);
        return read;
    }();
    return table;
}

// The place counts from 0, and of equal names the first wins.
std::optional<int> PlaceOf(const std::vector<std::string>& names, std::string_view name)
{
    const auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end())
        return std::nullopt;
    return static_cast<int>(found - names.begin());
}
}

std::optional<int> Layers::Find(std::string_view name)
{
    return PlaceOf(Table().Layers, name);
}

std::uint32_t Layers::Mask(std::string_view name)
{
    const auto layer = Find(name);
    if (!layer)
        Log::Error("There is no layer \"{}\"", name);
    // Place 3 gives the mask 8, while an unknown name gives 0, which chooses no layer. The shift
    // needs a place below 32.
    return layer ? 1u << *layer : 0;
}

std::optional<int> Layers::FindSorting(std::string_view name)
{
    return PlaceOf(Table().SortingLayers, name);
}
