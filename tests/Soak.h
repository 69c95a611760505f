#pragma once

#include "engine/core/Random.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cstdlib>

// Runs a random test again and again, with another seed each time, until one fails. VELMORA_SOAK_TIMES=1000 runs it a
// thousand times, VELMORA_SOAK_SEED=7 begins with the seventh.
template <class Run>
void Soak(int times, const Run& run)
{
    const auto read = [](const char* name, int otherwise)
    {
        const char* text = std::getenv(name);
        return text ? std::atoi(text) : otherwise;
    };
    const int first = read("VELMORA_SOAK_SEED", 1);
    times = read("VELMORA_SOAK_TIMES", times);
    for (int seed = first; seed < first + times && !testing::Test::HasFailure(); ++seed)
    {
        SCOPED_TRACE(fmt::format("VELMORA_SOAK_SEED={}", seed));
        Random::Seed(static_cast<std::uint64_t>(seed));
        run(seed);
    }
}
