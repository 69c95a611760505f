/*
 * Checks that painting only the changed parts gives the same picture as painting everything.
 * "compare painting" sets up a window, and from then on each drawing phase updates its kept pixels
 * in parts, paints the same shapes whole into a fresh texture and compares the two. The first
 * difference is logged and ends the comparison. Meanwhile the painted area and the frames add up,
 * until "repainted" turns them into a share and starts them again from zero.
 */
#include "engine/core/Log.h"
#include "engine/drawing/Repainter.h"
#include "engine/testing/Playtest.h"
#include "engine/world/Phases.h"

namespace
{
// The window as a player without a graphics card has it, where only what changed is painted.
struct Window
{
    Texture Pixels;
    Repainter Changes;
    double Painted = 0; // pixels in all frames
    int Frames = 0;
};
std::unique_ptr<Window> window;

void Compare()
{
    if (!window)
        return;
    Texture& pixels = window->Pixels;
    const int width = pixels.GetWidth();
    const int height = pixels.GetHeight();
    Drawing drawing({static_cast<float>(width), static_cast<float>(height)});
    drawing.AddWorld();
    for (const PixelBox& part : window->Changes.Paint(drawing.GetShapes(), pixels.Edit(), width, height))
        window->Painted += double(part.Width) * part.Height;
    ++window->Frames;

    Texture whole(width, height);
    Painter::Paint(drawing.GetShapes(), whole);
    const std::span all(whole.GetPixels(), std::size_t(width) * height);
    // Both pictures lie row after row, so an index gives the place: 250 at a width of 100 is 50,
    // 2.
    const auto [right, wrong] = std::ranges::mismatch(all, std::span(pixels.GetPixels(), all.size()));
    if (right == all.end())
        return;
    const std::ptrdiff_t place = right - all.begin();
    Log::Error("What was painted in parts differs at {}, {}", place % width, place / width);
    // Has to come last, since pixels refers into the window; without one, later frames return at
    // once.
    window.reset();
}

void Begin(const Playtest::Words& words)
{
    const int width = Playtest::ToInteger(words[0]);
    const int height = Playtest::ToInteger(words[1]);
    if (std::min(width, height) < 1)
        throw Playtest::Failure("a window has at least one pixel");
    window = std::make_unique<Window>(Window{Texture(width, height), {}});
}

// In hundredths of the picture, on average since this was last asked.
std::string TakeShare(const Playtest::Words&)
{
    // Without a frame the share would be divided by zero, also when it is asked twice in a row.
    if (!window || window->Frames == 0)
        throw Playtest::Failure("\"compare painting\" comes first, and a frame");
    const double size = double(window->Pixels.GetWidth()) * window->Pixels.GetHeight();
    // Of 200 x 100 pixels, 3000 painted in 3 frames make 100 * 3000 / 20000 / 3 = 5.0.
    return fmt::format("{:.1f}", 100 * std::exchange(window->Painted, 0) / size / std::exchange(window->Frames, 0));
}

AT_START(Phases::Add(Phase::Drawing, Compare) && Playtest::AddCommand("compare painting", "WIDTH HEIGHT", Begin) &&
         Playtest::AddExpression("repainted", "", TakeShare));
}
