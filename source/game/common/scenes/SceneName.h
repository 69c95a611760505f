/*
 * Ties a scene's name to a JSON file under scenes, whose presence makes the name valid.
 */
#pragma once

#include "engine/core/Named.h"

struct SceneFile; // in content/scenes
using SceneName = Named<SceneFile>;

template <>
struct AssetSource<SceneFile>
{
    static bool Exists(const std::string& name) { return Assets::Exists("scenes/" + name + ".json"); }
};
