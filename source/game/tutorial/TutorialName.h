/*
 * Declares the name type for tutorials and the lookup that tells whether one exists.
 */
#pragma once

#include "engine/core/Named.h"

namespace Common::TutorialKit
{
struct TutorialData;
using TutorialName = Named<TutorialData>; // in one of content/settings/*TutorialDescriptions.json
}

template <>
struct AssetSource<Common::TutorialKit::TutorialData>
{
    static bool Exists(const std::string& name);
};
