#pragma once

#include "engine/core/Named.h"

struct AnimatorParameter;

// Of a flag, trigger or number that some animator waits for: an unknown one starts nothing.
using ParameterName = Named<AnimatorParameter>;

template <>
struct AssetSource<AnimatorParameter>
{
    static bool Exists(const std::string& name);
};
