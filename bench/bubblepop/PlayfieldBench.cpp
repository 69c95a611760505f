/*
 * Measures a frame of the bubble playfield with 120 bubbles, falling or at rest. Both cases build
 * the board from the playfield template and advance it through the same step. Falling bubbles
 * don't last, so that case rebuilds its board now and then with the clock paused.
 */
#include "engine/drawing/Camera.h"
#include "engine/world/Template.h"
#include "engine/world/World.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"

#include <benchmark/benchmark.h>

using namespace BubblePop;

namespace
{
constexpr double Frame = 1.0 / 60;

void BuildBoard(int bubbles)
{
    World::Clear();
    Object::Create("MainCamera").Add<Camera>().Size = 10.7f;
    auto& controller = *Object::Create(*Template::Find("bubblepop/playfield")).Get<BubbleController>();
    controller.Initialize();
    LevelConfigFile level;
    // Whole rows are added until there are enough bubbles, so the last row may overshoot; the
    // resize below cuts it to the exact number.
    for (int y = 0; static_cast<int>(level.Bubbles.size()) < bubbles; ++y)
        for (int x = 0; x < LevelController::GetRowLength(y); ++x)
            level.Bubbles.push_back({x, y, "BUBBLE", (x + y) % 5});
    level.Bubbles.resize(bubbles);
    LevelController::LoadLevel(level, 1);
}

// Updates the controller's bubbles first and then the world, both by the same sixtieth of a
// second.
void Step()
{
    BubbleController::CurrentBubbleControllerObj->UpdateBubbles(static_cast<float>(Frame));
    World::Frame(Frame);
}
}

// At most 0.5 ms a frame.
static void FrameOf120FallingBubbles(benchmark::State& state)
{
    constexpr int framesOfAFall = 30; // then the first ones are gone
    // Starts at the limit, so the first iteration already builds a board.
    int frame = framesOfAFall;
    for (auto _ : state)
    {
        if (frame++ == framesOfAFall)
        {
            state.PauseTiming();
            BuildBoard(120);
            for (const Ref<BubbleObject>& bubble : BubbleController::CurrentBubbleControllerObj->BubbleList)
                bubble->StartFallingState(false);
            // The first step after the fall begins is left untimed.
            Step();
            frame = 0;
            state.ResumeTiming();
        }
        Step();
    }
    World::Clear();
}
BENCHMARK(FrameOf120FallingBubbles)->Unit(benchmark::kMillisecond);

static void FrameOf120RestingBubbles(benchmark::State& state)
{
    BuildBoard(120);
    // Two seconds of game time for the bubbles to settle.
    for (int frame = 0; frame < 120; ++frame)
        Step();
    for (auto _ : state)
        Step();
    World::Clear();
}
BENCHMARK(FrameOf120RestingBubbles)->Unit(benchmark::kMillisecond);
