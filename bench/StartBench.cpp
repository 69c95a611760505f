#include "engine/device/Preferences.h"
#include "engine/drawing/Painter.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"

#include <benchmark/benchmark.h>

namespace
{
void StepTo(const std::string& scene)
{
    while (World::GetActiveScene() != scene)
        World::Frame(1.0 / 60);
    World::Frame(1.0 / 60);
    benchmark::DoNotOptimize(Painter::Shoot(1080, 1920));
}
}

// At most 0.7 s, once: every scene on the way loaded and drawn, and its waits stepped through.
static void StartToMainMenu(benchmark::State& state)
{
    for (auto _ : state)
    {
        World::Clear();
        Preferences::SetInteger("ACCEPTED_TOS", 1);
        Startup::OpenFirstScene();
        for (const char* scene : {"StubScene", "BootScene", "TitleScene", "MainMenuScene"})
            StepTo(scene);
    }
    World::Clear();
}
BENCHMARK(StartToMainMenu)->Iterations(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
