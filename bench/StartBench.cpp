#include "PaintedWindow.h"
#include "engine/device/Preferences.h"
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

void OpenMainMenu()
{
    World::Clear();
    Preferences::SetInteger("ACCEPTED_TOS", 1);
    Preferences::SetInteger("MATCH3_LEVELS_COMPLETED", 3); // or the opening story covers the menu
    Startup::OpenFirstScene();
    for (const char* scene : {"StubScene", "BootScene", "TitleScene", "MainMenuScene"})
        StepTo(scene);
}
}

// At most 0.7 s, once: every scene on the way loaded and drawn, and its waits stepped through.
static void StartToMainMenu(benchmark::State& state)
{
    for (auto _ : state)
        OpenMainMenu();
    World::Clear();
}
BENCHMARK(StartToMainMenu)->Iterations(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

// What a player hears the fan for while nothing happens: played and painted, on all cores together.
static void MenuPainted(benchmark::State& state)
{
    OpenMainMenu();
    for (int frame = 0; frame < 300; ++frame) // the entrance
        World::Frame(1.0 / 60);
    PaintedWindow window;
    for (auto _ : state)
    {
        World::Frame(1.0 / 60);
        window.Paint();
    }
    World::Clear();
}
BENCHMARK(MenuPainted)->Iterations(300)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
