/*
 * Lays out a text in its object's rectangle, draws it and finds the link under a point. Draw and
 * FindLinkAt share PlaceLetters, so that both agree on size, line breaks and corner. Layouts are
 * measured in font sizes with Y downwards, and are scaled and turned over only when used. Draw
 * hands the layout to a LetterWriter once for each layer, and remembers two scales between frames
 * so that a growing or shrinking text can keep its letter pictures for a while.
 */
#include "Text.h"
#include "engine/drawing/Color.h"

#include "Texts.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Font.h"
#include "engine/drawing/TextLayout.h"
#include "engine/testing/ContentCheck.h"
#include "Rectangle.h"

REGISTER_COMPONENT(Text)

namespace
{
constexpr float ShrinkStep = 0.96f;
constexpr float LargestStretch = 1.7f; // of letters while their text grows or shrinks
constexpr Color ShadowTint{0.1f, 0.03f, 0.2f, 0.45f};
constexpr float ShadowDrop = 0.07f; // of the font size
constexpr float ShadowBlur = 0.04f;

AT_START(ContentCheck::AddComponent<Text>(
    [](const Text& text) -> std::string
    {
        if (text.Entry.empty() || Texts::Has(text.Table, text.Entry))
            return "";
        return fmt::format("there is no text \"{}\" in the table \"{}\"", text.Entry, text.Table);
    }));

// Sizes in quarter pixels let nearly equal ones share a style: 10.0 and 10.1 both give 40.
int Quarters(float pixels)
{
    return static_cast<int>(std::lround(pixels * 4));
}

// Letters of one text on their way to the output.
struct LetterWriter
{
    Drawing& Target;
    Placement ToOutput;
    float FontSize;
    float LetterScale; // of the letters' pictures; a moving text stretches them for a moment
    float Align;       // 0 for the left
    bool IsSharp;      // pixel by pixel
    const Text& Source;

    // Around the letter's middle on the base line.
    Placement MoveOf(const Glyph& glyph, Vector2 pen, const Text::Extent& extent) const
    {
        // The glyph's corner and size are in pixels of its picture; dividing by LetterScale brings
        // them to the text's own units.
        const float middle = pen.X + (glyph.Corner.X + glyph.Source.Size.X / 2) / LetterScale;
        const auto [lift, turn] = Source.MoveLetter(middle, extent);
        const float cos = std::cos(turn);
        const float sin = std::sin(turn);
        // A turn about the point (middle, pen.Y): the last two numbers bring that point back to
        // where it was, and the lift is added on top.
        return {cos, sin, -sin, cos, middle - cos * middle + sin * pen.Y, pen.Y - sin * middle - cos * pen.Y + lift};
    }

    void Write(const TextLayout& layout, Vector2 corner, const LetterStyle& style, const Color& tint, bool isColored)
    {
        const float width = layout.Size.X * FontSize;
        const Text::Extent extent{corner.X - width * Align, width};
        for (const TextLayout::Letter& letter : layout.Letters)
        {
            const Glyph& glyph = Font::Get(letter.IsBold).GetGlyph(letter.Code, style);
            if (!glyph.Page)
                continue;
            const Vector2 start = corner + Vector2{letter.Pen.X, -letter.Pen.Y} * FontSize;
            const Placement place = Source.MoveLetter ? ToOutput * MoveOf(glyph, start, extent) : ToOutput;
            // One picture pixel to the right, and below it one downwards, as they appear in the
            // output. They carry the stretch while LetterScale lags behind the real scale.
            const Vector2 right = place.ApplyToDirection({1 / LetterScale, 0});
            const Vector2 down = place.ApplyToDirection({0, -1 / LetterScale});
            Vector2 pen = place.Apply(start);
            if (IsSharp)
                pen = {std::round(pen.X), std::round(pen.Y)};
            const Vector2 low = glyph.Corner;
            const Vector2 high = low + glyph.Source.Size;
            const Vector2 from = glyph.Source.Min;
            const Vector2 to = glyph.Source.Max();
            const Vertex corners[] = {{pen + right * low.X + down * low.Y, from},
                                      {pen + right * high.X + down * low.Y, {to.X, from.Y}},
                                      {pen + right * high.X + down * high.Y, to},
                                      {pen + right * low.X + down * high.Y, {from.X, to.Y}}};
            // A letter's own tint replaces the colour but not the alpha, so a fading text fades as
            // a whole. Shadow and outline keep one colour for all their letters.
            Target.AddOutput(glyph.Page, corners, isColored && letter.Tint ? letter.Tint->WithAlpha(tint.A) : tint);
        }
    }
};

// Lines about equally long, and no more of them: none holds a lonely word.
void BalanceLines(TextLayout& layout, const Text& text)
{
    const float height = layout.Size.Y;
    // Less than one and a half lines high means a single line, which has nothing to balance.
    if (height < 1.5f * Font::Get(text.IsBold).GetLineHeight())
        return;
    // Halves the range between a width that is too narrow and the best layout so far. From a width
    // of 10 it tries 7.5, then 8.75 if that needed another line, or else something between 5 and
    // the width just reached.
    float tooNarrow = layout.Size.X / 2;
    for (int step = 0; step < 5; ++step)
    {
        const float width = (tooNarrow + layout.Size.X) / 2;
        TextLayout narrower = TextLayout::Make(text.Content, text.IsBold, width, 0.5f);
        // The second test refuses a layout that is wider than it was asked to be.
        if (narrower.Size.Y > height || narrower.Size.X > width + 1e-3f)
            tooNarrow = width;
        else
            layout = std::move(narrower);
    }
}
}

void Text::OnCreated()
{
    if (!Entry.empty())
        Content = Texts::Get(Table, Entry);
}

Vector2 Text::Measure(float width) const
{
    // The layout counts in font sizes: a width of 480 at size 48 is 10 of them, and the result is
    // scaled back.
    return TextLayout::Make(Content, IsBold, width / FontSize).Size * FontSize;
}

float Text::FittingSize(Vector2 room) const
{
    float size = FontSize;
    const auto fits = [&]
    {
        // Made anew for each size, since smaller letters also break into other lines.
        const Vector2 needed = TextLayout::Make(Content, IsBold, Wraps ? room.X / size : 0).Size * size;
        return needed.X <= room.X + 0.5f && needed.Y <= room.Y + 0.5f;
    };
    // Each step takes 4 percent: 48, 46.08, 44.24 and so on. It ends at MinimumSize even if the
    // text still does not fit there.
    while (MinimumSize > 0 && size > MinimumSize && !fits())
        size = std::max(MinimumSize, size * ShrinkStep);
    return size;
}

// The letters as they are drawn, and where the upper edge begins.
struct Text::Placed
{
    TextLayout Letters;
    float Size;
    Vector2 Corner;
};

Text::Placed Text::PlaceLetters(const Box& box) const
{
    const float size = FittingSize(box.Size);
    // Relies on the order of Align: Left, Center and Right become 0, 0.5 and 1.
    const float align = static_cast<float>(Alignment) / 2;
    TextLayout layout = TextLayout::Make(Content, IsBold, Wraps ? box.Size.X / size : 0, align);
    if (Wraps && Alignment == Align::Center)
        BalanceLines(layout, *this);
    // X is the line that the text is aligned to, not always its left edge. Y centres the text: 60
    // high in a box around 0, it begins at 30.
    const Vector2 corner{box.Min.X + box.Size.X * align, box.Center().Y + layout.Size.Y * size / 2};
    return {std::move(layout), size, corner};
}

int Text::FindLinkAt(Vector2 worldPoint) const
{
    const Rectangle* rectangle = GetObject().GetRectangle();
    if (!rectangle)
        return -1;
    const auto [layout, size, corner] = PlaceLetters(rectangle->GetLocalBox());
    const Vector2 point = GetObject().GetWorld().Undo(worldPoint) - corner;
    const Font& font = Font::Get(IsBold);
    for (const TextLayout::Letter& letter : layout.Letters)
    {
        const float top = letter.Pen.Y - font.GetAscent();
        const Vector2 letterSize{Font::Get(letter.IsBold).GetAdvance(letter.Code, 0), font.GetLineHeight()};
        // The pen stands on the base line with Y downwards, so the letter's lower edge becomes the
        // box's smallest Y.
        const Box box{Vector2{letter.Pen.X, -top - letterSize.Y} * size, letterSize * size};
        if (letter.Link >= 0 && box.Contains(point))
            return letter.Link;
    }
    return -1;
}

void Text::Draw(Drawing& drawing) const
{
    const Rectangle* rectangle = GetObject().GetRectangle();
    if (!rectangle || Content.empty())
        return;
    const Placement toOutput = drawing.GetView() * GetObject().GetWorld();
    const float scale = toOutput.ApplyToDirection({0, 1}).Length();
    // With letters made for scale 1, the text may go up to 1.7 or down to about 0.59 before new
    // ones are needed at once. The first drawing, with _letterScale still 0, also comes in here.
    const bool isFarOff = scale > _letterScale * LargestStretch || scale * LargestStretch < _letterScale;
    if (isFarOff || std::abs(scale - _drawnScale) < 1e-4f * scale)
        _letterScale = scale;
    // Only after the comparison above, which needs the scale of the drawing before.
    _drawnScale = scale;
    // The writer divides by the letter scale, so nothing may go on with 0.
    if (scale <= 0 || _letterScale <= 0)
        return;

    const auto [layout, size, corner] = PlaceLetters(rectangle->GetLocalBox());

    const float pixels = size * _letterScale;
    const LetterStyle plain{Quarters(pixels), 0, 0};
    const LetterStyle outlined{plain.Size, Quarters(OutlineWidth * _letterScale), 0};
    const bool isUpright = toOutput.B == 0 && toOutput.C == 0 && toOutput.A > 0 && !MoveLetter;
    const float align = static_cast<float>(Alignment) / 2;
    // Rounding to whole pixels suits only letters that are upright and not stretched; others would
    // jump from pixel to pixel as they move.
    const bool isSharp = isUpright && scale == _letterScale;
    LetterWriter writer{drawing, toOutput, size, _letterScale, align, isSharp, *this};
    // Shadow, outline and letters are written from back to front. The shadow is as wide as the
    // outline, and its blur is at least 4 quarters, one pixel.
    if (HasShadow)
        writer.Write(layout, corner - Vector2{0, size * ShadowDrop},
                     {plain.Size, outlined.Outline, std::max(4, Quarters(pixels * ShadowBlur))},
                     ShadowTint.WithAlpha(ShadowTint.A * Tint.A), false);
    if (outlined.Outline > 0 && Outline.A > 0)
        writer.Write(layout, corner, outlined, Outline.WithAlpha(Outline.A * Tint.A), false);
    writer.Write(layout, corner, plain, Tint, true);
}
