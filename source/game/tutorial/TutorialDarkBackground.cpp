/*
 * Darkens the screen except where highlights lie, and rims the lit places. At each Draw the boxes
 * of the highlights below the parent are gathered anew, and Fields cuts the screen into a grid
 * along their edges. The light of a field decides how much of the tint it gets. Lit fields go on
 * to DrawRim, which looks at their neighbours, so that overlapping windows share one outline.
 */
#include "TutorialDarkBackground.h"

#include "TutorialHighlight.h"

#include "engine/drawing/Drawing.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"

#include <algorithm>

REGISTER_COMPONENT(Common::TutorialKit::TutorialDarkBackground)
REGISTER_COMPONENT(Common::TutorialKit::SpotlightImage)

namespace Common::TutorialKit
{
void TutorialDarkBackground::Init(bool show, float alpha)
{
    if (!_image)
        _image = Get<Image>();
    ToggleActive(show);
    _image->Tint.A = alpha;
}

namespace
{
struct Window
{
    Box Place;
    float Opacity;
};
}

// The screen, cut along the edges of all windows: each field is either dark or lit.
class SpotlightImage::Fields
{
public:
    Fields(const Box& screen, const std::vector<Window>& windows) : _windows(windows)
    {
        // The screen's edges must stay the first two entries until all windows are in, since
        // AddCuts reads its limits from them. Sorting therefore comes last.
        _x = {screen.Min.X, screen.Max().X};
        _y = {screen.Min.Y, screen.Max().Y};
        for (const Window& window : windows)
        {
            AddCuts(_x, window.Place.Min.X, window.Place.Max().X);
            AddCuts(_y, window.Place.Min.Y, window.Place.Max().Y);
        }
        std::ranges::sort(_x);
        std::ranges::sort(_y);
    }

    int CountColumns() const { return static_cast<int>(_x.size()) - 1; }
    int CountRows() const { return static_cast<int>(_y.size()) - 1; }
    Box At(int column, int row) const
    {
        return {{_x[column], _y[row]}, {_x[column + 1] - _x[column], _y[row + 1] - _y[row]}};
    }
    // Of the brightest window there; 0 in the dark and beyond the screen.
    float GetLight(int column, int row) const
    {
        if (column < 0 || row < 0 || column >= CountColumns() || row >= CountRows())
            return 0;
        // No window edge runs through a field by more than a hair, so its middle can stand for the
        // whole.
        const Vector2 middle = At(column, row).Center();
        float light = 0;
        for (const Window& window : _windows)
            if (window.Place.Contains(middle))
                light = std::max(light, window.Opacity);
        return light;
    }

private:
    const std::vector<Window>& _windows;
    std::vector<float> _x;
    std::vector<float> _y;

    // Windows that touch become one, also where rounding leaves a hair between them.
    static void AddCuts(std::vector<float>& cuts, float low, float high)
    {
        // On a screen from 0 to 1080, a window from -50 to 300 adds only 300, as -50 is clamped to
        // the known 0. A second one from 300.4 to 500 adds only 500; the field from 300 to 500 has
        // its middle inside it, and no dark strip remains.
        const auto [first, last] = std::minmax({cuts[0], cuts[1]});
        for (const float cut : {low, high})
        {
            const float kept = std::clamp(cut, first, last);
            if (std::ranges::none_of(cuts, [&](float known) { return std::abs(known - kept) < 1; }))
                cuts.push_back(kept);
        }
    }
};

namespace
{
std::vector<Window> FindWindows(const Object& parent)
{
    std::vector<Window> windows;
    for (const TutorialHighlight* highlight : parent.GetAllInChildren<TutorialHighlight>())
        if (const Rectangle* rectangle = highlight->GetObject().GetRectangle())
            windows.push_back({rectangle->GetWorldBox(), highlight->GetOpacity()});
    return windows;
}
}

void SpotlightImage::Draw(Drawing& drawing) const
{
    const std::vector<Window> windows = FindWindows(*GetObject().GetParent());
    const Fields fields(GetObject().GetRectangle()->GetWorldBox(), windows);
    for (int row = 0; row < fields.CountRows(); ++row)
        for (int column = 0; column < fields.CountColumns(); ++column)
        {
            const float light = fields.GetLight(column, row);
            // Under a tint alpha of 0.6, a window of opacity 0.25 is still covered at 0.45.
            if (light < 1)
                drawing.AddPlain({}, fields.At(column, row), Tint.WithAlpha(Tint.A * (1 - light)));
            if (light > 0)
                DrawRim(drawing, fields, column, row);
        }
}

// Each side of a field that borders on the dark gets a line, and each outer corner is rounded.
void SpotlightImage::DrawRim(Drawing& drawing, const Fields& fields, int column, int row) const
{
    const float scale = Canvas::Of(GetObject())->GetScale();
    const float width = RimWidth * scale;
    const Box field = fields.At(column, row);
    // At most half the field, so that two round corners on one side can't overlap: 40 by 100 at
    // scale 1 gives 20, not 32.
    const float radius = std::min({Radius * scale, field.Size.X / 2, field.Size.Y / 2});
    for (const int right : {-1, 1})
        for (const int up : {-1, 1})
        {
            // One quarter of the field, seen from its corner inwards.
            const Vector2 corner = field.Center() + field.Size / 2 * Vector2{float(right), float(up)};
            // Both axes point into the field, so the same boxes and pictures serve all four
            // corners. From an upper right corner at (140, 120), the point (10, 5) lands on (130,
            // 115).
            const Placement inwards{float(-right), 0, 0, float(-up), corner.X, corner.Y};
            const Vector2 half = field.Size / 2;
            // Beyond the screen counts as dark, so a window at its edge is rimmed there too.
            // Between two lit fields of different brightness there is no line.
            const bool isSideDark = fields.GetLight(column + right, row) == 0;
            const bool isEndDark = fields.GetLight(column, row + up) == 0;
            const bool isRound = isSideDark && isEndDark;
            const float start = isRound ? radius : 0;
            if (isRound && CornerShade && CornerRim)
            {
                drawing.AddPicture(*CornerShade, inwards, {{}, {radius, radius}}, Tint);
                drawing.AddPicture(*CornerRim, inwards, {{}, {radius, radius}}, Rim);
            }
            if (isSideDark)
                drawing.AddPlain(inwards, {{0, start}, {width, half.Y - start}}, Rim);
            if (isEndDark)
                drawing.AddPlain(inwards, {{start, 0}, {half.X - start, width}}, Rim);
            // An inner corner, as where two windows form an L: the neighbours' lines end at this
            // field, and a small square joins them.
            if (!isSideDark && !isEndDark && fields.GetLight(column + right, row + up) == 0)
                drawing.AddPlain(inwards, {{}, {width, width}}, Rim);
        }
}
}
