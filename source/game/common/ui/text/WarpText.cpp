/*
 * Bends a line of text by giving it a function that moves and turns each letter. The letter's
 * middle becomes a share of the line's width, the curve is read there, and ScaleFor scales the
 * height. OnDisabled removes the function, which holds a pointer to this component.
 */
#include "WarpText.h"

#include "engine/interface/Text.h"

#include <cmath>

REGISTER_COMPONENT(Common::WarpText)
REGISTER_COMPONENT(Common::DynamicWarpText)

namespace Common
{
float AnimationCurve::Evaluate(float time) const
{
    if (Keys.empty())
        return 0;
    // This is the first key after the time, so a time exactly on a key starts the piece there, and
    // length is above 0.
    const auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
    if (next == Keys.begin())
        return next->Value;
    const Key& from = *std::prev(next);
    if (next == Keys.end())
        return from.Value;
    const float length = next->Time - from.Time;
    const float t = (time - from.Time) / length;
    const float rest = 1 - t;
    // Slopes are per unit of time, hence the factor length. Between value 0 at 0 and value 2 at
    // 0.5 with flat slopes, time 0.25 gives t = 0.5 and the result 1.
    return (1 + 2 * t) * rest * rest * from.Value + t * rest * rest * length * from.OutTangent +
           t * t * (3 - 2 * t) * next->Value - t * t * rest * length * next->InTangent;
}

void WarpText::OnEnabled()
{
    Text* text = Get<Text>();
    if (!text)
        return;
    // Each letter stands on the curve and follows its slope.
    text->MoveLetter = [this](float middle, const Text::Extent& line)
    {
        constexpr float Ahead = 0.0001f;
        if (line.Width <= 0)
            return Text::LetterMove{};
        const float scale = ScaleFor(line.Width);
        const float share = (middle - line.Left) / line.Width;
        const float height = VertexCurve.Evaluate(share) * scale;
        // A second sample just ahead gives the slope; Ahead times the width is the distance
        // between the two.
        const float rise = VertexCurve.Evaluate(share + Ahead) * scale - height;
        return Text::LetterMove{height, std::atan2(rise, Ahead * line.Width)};
    };
}

void WarpText::OnDisabled()
{
    if (Text* text = Get<Text>())
        text->MoveLetter = nullptr;
}

DynamicWarpText::DynamicWarpText()
{
    VertexCurve.Keys = {
        {0, -2.25f, 12, 12}, {0.15f, 0, 12, 12}, {0.5f, 1.75f, 0, 0}, {0.85f, 0, -12, -12}, {1, -2.25f, -12, -12}};
}
}
