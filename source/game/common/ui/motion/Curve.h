#pragma once

#include "engine/animation/Easing.h"
#include "engine/core/Named.h"

namespace Common
{
// How far a movement has come after a share of its time, both from 0 to 1. Curves are named as in animators.
float EaseBy(const std::string& curve, float share);

struct Easings;
using CurveName = Named<Easings>;
}

template <>
struct AssetSource<Common::Easings>
{
    static bool Exists(const std::string& name) { return Easing::Find(name) != nullptr; }
};
