// A full match-3 board at 1080 x 1920 without a graphics card; a frame has 16 ms.

#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/SpriteRenderer.h"

#include <benchmark/benchmark.h>

namespace
{
// The name serves both as the object's name and as the key of its sprite.
SpriteRenderer& AddSprite(const std::string& name, Vector2 position, int order)
{
    Object& object = Object::Create(name);
    object.SetPosition(position);
    auto& sprite = object.Add<SpriteRenderer>();
    sprite.SetSprite(name);
    sprite.Order = order;
    return sprite;
}

// Gives each of 99 cells a tile and a piece, 199 sprites with the board behind them, and starts a
// burst in rows 0, 3, 6 and 9, 36 in all.
void SetUpBoard()
{
    World::Clear();
    Object::Create("MainCamera").Add<Camera>().Size = 8.3f;
    AddSprite("areas/area_1_board", {}, -1);
    const char* pieces[] = {"red", "blue", "green", "yellow", "purple"};
    for (int x = 0; x < 9; ++x)
        for (int y = 0; y < 11; ++y)
        {
            // Centres the grid on the origin: x runs from -4 to 4 and y from -5 to 5.
            const Vector2 place{x - 4.0f, y - 5.0f};
            AddSprite("board/tile", place, 0);
            // A step along x moves the index by 3 and one along y by 1, so neighbours never share
            // a colour: (0, 0) is red, (1, 0) yellow, (0, 1) blue.
            AddSprite(std::string("board/piece_") + pieces[(x * 3 + y) % 5], place, 1);
            if (y % 3 == 0)
            {
                Object& burst = Object::Create("Burst");
                burst.SetPosition(place);
                auto& particles = burst.Add<Particles>();
                particles.Sprites = {Asset<Picture>("board/spark")};
                particles.Play();
            }
        }
    // The measured loops don't advance the world, so this one frame has to come before them.
    World::Frame(1.0 / 60);
}

void FullBoardPainted(benchmark::State& state)
{
    SetUpBoard();
    Texture picture = Painter::Shoot(1080, 1920); // reads the sheets
    for (auto _ : state)
    {
        Drawing drawing({1080, 1920});
        drawing.AddWorld();
        Painter::Paint(drawing.GetShapes(), picture);
    }
}
BENCHMARK(FullBoardPainted)->Unit(benchmark::kMillisecond)->UseRealTime();

void FullBoardListed(benchmark::State& state)
{
    SetUpBoard();
    for (auto _ : state)
    {
        Drawing drawing({1080, 1920});
        drawing.AddWorld();
        benchmark::DoNotOptimize(drawing.GetShapes().data());
    }
}
BENCHMARK(FullBoardListed)->Unit(benchmark::kMillisecond);
}
