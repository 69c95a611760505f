/*
 * Turns letters into coverage pictures with FreeType and measures how far the pen moves past them.
 * Each font caches both results: widths by pair of letters, pictures by letter and style. The
 * pictures of both weights lie together on shared pages, and a cached Glyph holds a plain pointer
 * to its page. Pages and both picture caches must therefore be dropped together, which Tidy does,
 * and no Glyph reference may be held across that call.
 */
#include "Font.h"

#include "engine/core/AssetFolders.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace
{
constexpr int PageSize = 1024;
constexpr std::size_t MostPages = 6;
constexpr int MeasuringSize = 1000; // pixels; fine enough that rounding never shows

FT_Library Library()
{
    static const FT_Library library = []
    {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Letters side by side in rows, on as many pages as they need.
struct LetterPages
{
    std::vector<std::unique_ptr<Texture>> Pages;
    int X = PageSize;
    int Y = PageSize;
    int RowHeight = 0;

    // A free place of this size on the last page, with an empty pixel around it.
    std::pair<int, int> Reserve(int width, int height)
    {
        // An empty pixel on either side adds 2 to each size: letters 30 wide take 32, so 32 of
        // them fill a row of 1024 and the next one starts a new row.
        if (X + width + 2 > PageSize)
        {
            X = 0;
            Y += RowHeight;
            RowHeight = 0;
        }
        // A place that doesn't fit below the last row opens a new page, and the rest of the old
        // page stays unused. Nothing here checks that the size fits on an empty page; the caller
        // must have done so.
        if (Pages.empty() || Y + height + 2 > PageSize)
        {
            Pages.push_back(Texture::ForLetters(PageSize, PageSize));
            X = Y = RowHeight = 0;
        }
        const std::pair place{X + 1, Y + 1};
        X += width + 2;
        RowHeight = std::max(RowHeight, height + 2);
        return place;
    }
};
LetterPages pages;

// A letter's coverage, with room around it for the blur.
struct Coverage
{
    int Width;
    int Height;
    std::vector<std::uint8_t> Values;

    // Width and Height are declared before Values, so they are set by the time its size is
    // computed. Rows are copied one by one because the bitmap's rows are pitch bytes apart, which
    // can be more than its width.
    Coverage(const FT_Bitmap& bitmap, int margin)
        : Width(bitmap.width + 2 * margin), Height(bitmap.rows + 2 * margin), Values(std::size_t(Width) * Height)
    {
        for (unsigned y = 0; y < bitmap.rows; ++y)
            std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width, &Values[(y + margin) * Width + margin]);
    }

    // Averages each line with its neighbours; twice in each direction looks round.
    void Blur(int radius)
    {
        for (int pass = 0; pass < 2; ++pass)
        {
            for (int y = 0; y < Height; ++y)
                BlurLine(&Values[std::size_t(y) * Width], Width, 1, radius);
            for (int x = 0; x < Width; ++x)
                BlurLine(&Values[x], Height, Width, radius);
        }
    }

private:
    static void BlurLine(std::uint8_t* line, int length, int step, int radius)
    {
        std::vector<int> sums(length + 1);
        for (int i = 0; i < length; ++i)
            sums[i + 1] = sums[i] + line[i * step];
        for (int i = 0; i < length; ++i)
        {
            const int first = std::max(0, i - radius);
            const int end = std::min(length, i + radius + 1);
            line[i * step] = static_cast<std::uint8_t>((sums[end] - sums[first]) / (2 * radius + 1));
        }
    }
};
}

Font& Font::Get(bool isBold)
{
    static Font bold("Bold.ttf");
    static Font medium("Medium.ttf");
    return isBold ? bold : medium;
}

Font::Font(const char* file)
{
    const auto path = AssetFolders::GetBuilt() / "fonts" / file;
    if (FT_New_Face(Library(), path.c_str(), 0, &_face))
    {
        Log::Error("The font {} cannot be read", path.string());
        // A null face marks a font that could not be read: the line height and ascent keep their
        // defaults, GetAdvance answers 0.5 and GetGlyph an empty picture.
        _face = nullptr;
        return;
    }
    // Font units become shares of the font size: an ascender of 950 with 1000 units to the em
    // gives 0.95.
    _ascent = static_cast<float>(_face->ascender) / _face->units_per_EM;
    _lineHeight = static_cast<float>(_face->height) / _face->units_per_EM;
}

Font::~Font()
{
    FT_Done_Face(_face);
}

float Font::GetAdvance(char32_t letter, char32_t next)
{
    // The letter fills the upper half of the key and its follower the lower. The entry starts as
    // 0.5, which remains the answer when there is no face.
    const auto [found, isNew] = _advances.try_emplace(std::uint64_t(letter) << 32 | next, 0.5f);
    if (!isNew || !_face)
        return found->second;
    // This changes the size of the face that Make uses too, so both set the size they need before
    // loading a letter.
    FT_Set_Pixel_Sizes(_face, 0, MeasuringSize);
    FT_Load_Char(_face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
    FT_Vector kerning{};
    if (next)
        FT_Get_Kerning(_face, FT_Get_Char_Index(_face, letter), FT_Get_Char_Index(_face, next), FT_KERNING_UNFITTED,
                       &kerning);
    // FreeType counts in 64ths of a pixel: 32000 at size 1000 is 500 pixels, hence an advance of
    // 0.5.
    return found->second = (_face->glyph->advance.x + kerning.x) / (64.0f * MeasuringSize);
}

const Glyph& Font::GetGlyph(char32_t letter, const LetterStyle& style)
{
    const auto key = std::pair(letter, style);
    const auto found = _glyphs.find(key);
    // A std::map leaves its entries in place when others are added, so the reference holds until
    // Tidy clears the map. Empty pictures are cached as well, so a letter that failed is not tried
    // again.
    return found != _glyphs.end() ? found->second : _glyphs.emplace(key, Make(letter, style)).first->second;
}

Glyph Font::Make(char32_t letter, const LetterStyle& style)
{
    FT_Glyph shape = nullptr;
    // Quarters of a pixel times 16 are the 64ths FreeType wants, and at 72 dpi a point is a pixel:
    // Size 50 becomes 800, which is 12.5 pixels.
    if (!_face || FT_Set_Char_Size(_face, 0, style.Size * 16, 72, 72) ||
        FT_Load_Char(_face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(_face->glyph, &shape))
        return {};
    if (style.Outline > 0)
    {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(Library(), &stroker);
        FT_Stroker_Set(stroker, style.Outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Taking just the outside border gives the whole letter made fatter, not a ring around it.
        // The old shape is destroyed and replaced.
        FT_Glyph_StrokeBorder(&shape, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true);

    Glyph glyph;
    const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
    // Quarters are rounded up to whole pixels. Two passes each spread the letter by the radius, so
    // the margin is twice that: Blur 5 gives radius 2 and margin 4.
    const int blur = (style.Blur + 3) / 4;
    const int margin = 2 * blur;
    // A letter without pixels, or one too large for a page, keeps a null Page and takes no place.
    if (drawn->bitmap.width > 0 && static_cast<int>(drawn->bitmap.width) + 2 * margin + 2 < PageSize &&
        static_cast<int>(drawn->bitmap.rows) + 2 * margin + 2 < PageSize)
    {
        Coverage coverage(drawn->bitmap, margin);
        if (blur > 0)
            coverage.Blur(blur);
        // Reserve may add a page, so the last page must be looked up after it.
        const auto [x, y] = pages.Reserve(coverage.Width, coverage.Height);
        Texture& page = *pages.Pages.back();
        std::uint8_t* first = page.EditCoverage() + y * PageSize + x;
        for (int row = 0; row < coverage.Height; ++row)
            std::copy_n(&coverage.Values[std::size_t(row) * coverage.Width], coverage.Width, first + row * PageSize);
        glyph.Page = &page;
        glyph.Source = {{float(x), float(y)}, {float(coverage.Width), float(coverage.Height)}};
        // FreeType counts top upwards from the base line while Y here runs downwards: top 20 with
        // margin 4 gives -24.
        glyph.Corner = {float(drawn->left - margin), float(-drawn->top - margin)};
    }
    FT_Done_Glyph(shape);
    return glyph;
}

// The widths are kept, since they don't point into the pages.
void Font::Tidy()
{
    if (pages.Pages.size() <= MostPages)
        return;
    Get(true)._glyphs.clear();
    Get(false)._glyphs.clear();
    pages = {};
}
