#pragma once

#include <optional>
#include <string>

namespace Common
{
// The scenes that the game is built with, in their order: content/tables/scenes.json.
class SceneList
{
public:
    static std::optional<int> GetIndex(const std::string& name);
    static std::string GetName(int index); // "" beyond the end
};
}
