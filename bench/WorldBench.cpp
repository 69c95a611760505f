/*
 * Measures the world without drawing it: frames of many moving sprites, cloning and destroying
 * objects in two orders, and a sweep against a crowded board. Each benchmark clears the world
 * before and after itself, because the world is shared by the whole process.
 */
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Physics.h"

#include <benchmark/benchmark.h>

namespace
{
// Changes position and rotation in each update, so no frame finds the sprites where they were.
class Turning : public Component
{
public:
    void Update() override
    {
        Object& object = GetObject();
        object.SetLocalPosition(object.GetLocalPosition() + Vector2{0.01f, 0});
        object.SetLocalRotation(object.GetLocalRotation() + 1);
    }

private:
    FIELDS()
};

void MakeSprite(Object& object)
{
    object.Add<SpriteRenderer>();
    object.Add<Turning>();
}
}

REGISTER_COMPONENT(Turning)

// At most 0.2 ms a frame.
static void FrameOf5000Sprites(benchmark::State& state)
{
    World::Clear();
    for (int index = 0; index < 5000; ++index)
        MakeSprite(Object::Create("sprite"));
    // The first frame with the new objects is left out of the timing.
    World::Frame(1.0 / 60);
    for (auto _ : state)
        World::Frame(1.0 / 60);
    World::Clear();
}
BENCHMARK(FrameOf5000Sprites)->Unit(benchmark::kMillisecond);

// At most 50 ms.
static void CreateAndDestroy10000(benchmark::State& state)
{
    World::Clear();
    Object& original = Object::Create("small");
    MakeSprite(original);
    for (auto _ : state)
    {
        // Each clone goes before the next one is made, so the clones never stand side by side as
        // they do in the next benchmark.
        for (int index = 0; index < 10000; ++index)
            Object::Clone(original).Destroy();
        World::Frame(1.0 / 60);
    }
    World::Clear();
}
BENCHMARK(CreateAndDestroy10000)->Unit(benchmark::kMillisecond);

// The worst order: all stand before the first one goes.
static void Create10000ThenDestroyThem(benchmark::State& state)
{
    World::Clear();
    Object& original = Object::Create("small");
    MakeSprite(original);
    std::vector<Object*> all;
    for (auto _ : state)
    {
        // The pointers are of objects destroyed in the last iteration. Clearing keeps the
        // capacity, so later iterations don't measure the vector's growth.
        all.clear();
        for (int index = 0; index < 10000; ++index)
            all.push_back(&Object::Clone(original));
        for (Object* one : all)
            one->Destroy();
        World::Frame(1.0 / 60);
    }
    World::Clear();
}
BENCHMARK(Create10000ThenDestroyThem)->Unit(benchmark::kMillisecond);

static void SweepOverAFullBoard(benchmark::State& state)
{
    World::Clear();
    // 198 is twice the 99 cells: index 99 lands on (0, 0) again, as index 0 did, so each cell
    // holds two colliders.
    for (int index = 0; index < 198; ++index)
    {
        Object& object = Object::Create("tile");
        object.SetPosition({static_cast<float>(index % 9), static_cast<float>(index / 9 % 11)});
        object.Add<BoxCollider>();
    }
    // Reused by all sweeps, so its memory need not be asked for anew each time.
    std::vector<Hit> hits;
    for (auto _ : state)
        Physics::Sweep({4, 4}, {4.3f, 4}, 0.35f, Layers::All, hits);
    World::Clear();
}
BENCHMARK(SweepOverAFullBoard)->Unit(benchmark::kMicrosecond);
