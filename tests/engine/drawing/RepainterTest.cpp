/*
 * Compares painting by parts with painting everything. A red square moves behind a cover in three
 * steps, and one Repainter paints each step over the picture that the step before has left; the
 * result must equal one painted from scratch. Where the cover hides the movement nothing may be
 * repainted, except at the first step, when there is no picture yet.
 */
#include "engine/drawing/Repainter.h"

#include <gtest/gtest.h>

namespace
{
constexpr int Side = 128;

Shape Square(float low, float high, const Color& tint, const Texture* texture = nullptr)
{
    // Points in the texture are given in its pixels, and its width serves for both directions, so
    // it has to be square.
    const float source = texture ? static_cast<float>(texture->GetWidth()) : 0;
    return {
        texture,
        tint,
        4,
        {{{{low, low}, {}}, {{high, low}, {source, 0}}, {{high, high}, {source, source}}, {{low, high}, {0, source}}}}};
}
}

TEST(Repainter, WhatMovesBehindACoverIsPaintedOnlyWhereItShowsThrough)
{
    Texture paper(40, 40);
    std::fill_n(paper.Edit(), 40 * 40, 0xFFF0E0C0);
    Texture holed(40, 40);
    std::fill_n(holed.Edit(), 40 * 40, 0xFFF0E0C0);
    // One pixel of the paper covers 3.2 of the picture, so the hole lies at 64 to 67.2, in front
    // of the red square at all three steps.
    holed.Edit()[20 * 40 + 20] = 0;
    const std::tuple<std::string, Shape, bool> covers[] = {
        {"plain", Square(0, Side, Color{0.2f, 0.4f, 0.6f, 1}), false},
        {"glass", Square(0, Side, Color{0.2f, 0.4f, 0.6f, 0.9f}), true},
        {"paper", Square(0, Side, Color{}, &paper), false},
        {"fading paper", Square(0, Side, Color{1, 1, 1, 0.99f}, &paper), true},
        {"paper with a hole", Square(0, Side, Color{}, &holed), true},
        {"small", Square(40, 100, Color{}), true}};
    for (const auto& [name, cover, shows] : covers)
    {
        Repainter repainter;
        Texture parts(Side, Side);
        for (int step = 0; step < 3; ++step)
        {
            const float place = 30 + 3.3f * step;
            const std::vector<Shape> shapes{Square(place, place + 50, Color{1, 0, 0, 1}), cover};
            const bool isPainted = !repainter.Paint(shapes, parts.Edit(), Side, Side).empty();
            EXPECT_EQ(isPainted, shows || step == 0) << name;
            Texture whole(Side, Side);
            Painter::Paint(shapes, whole);
            EXPECT_TRUE(std::equal(whole.GetPixels(), whole.GetPixels() + Side * Side, parts.GetPixels())) << name;
        }
    }
}
