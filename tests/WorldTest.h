#pragma once

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"

#include <gtest/gtest.h>

// A test that starts with an empty world and steps it by frames of 1/60 s.
class WorldTest : public testing::Test
{
protected:
    WorldTest()
    {
        World::Clear();
        Log::Clear();
        Random::Seed(1); // a test that fails fails again
    }
    ~WorldTest() override { World::Clear(); }

    static void Step(int frames = 1)
    {
        for (int frame = 0; frame < frames; ++frame)
            World::Frame(1.0 / 60);
    }
    static int CountLogged(std::string_view text)
    {
        int count = 0;
        for (const Log::Line& line : Log::GetLines())
            count += line.Text.find(text) != std::string::npos;
        return count;
    }
};
