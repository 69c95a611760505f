/*
 * Lays pictures out in a grid and writes it as one PNG. Each cell repeats the same pixels at three
 * places, the last of them turned grey, with the name below. Only finished pixels are read, so the
 * pictures must have been drawn before.
 */
#include "ContactSheet.h"

#include <algorithm>

namespace Pictures
{

namespace
{

constexpr int Columns = 8;
constexpr int CellWidth = 190;
constexpr int CellHeight = 160;
constexpr int LargeSize = 128;
constexpr int SmallSize = 40;

void DrawFitted(cairo_t* context, cairo_surface_t* picture, double x, double y, double size)
{
    const double width = cairo_image_surface_get_width(picture);
    const double height = cairo_image_surface_get_height(picture);
    // The longer side fills the square and the other is centred: 200 x 100 in a square of 128 is
    // scaled by 0.64 to 128 x 64 and moved down by 32.
    const double scale = size / std::max(width, height);
    cairo_save(context);
    cairo_translate(context, x + (size - width * scale) / 2, y + (size - height * scale) / 2);
    cairo_scale(context, scale, scale);
    cairo_set_source_surface(context, picture, 0, 0);
    // The filter belongs to the current source, so it can only be set after the surface has become
    // that source.
    cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_BEST);
    cairo_paint(context);
    cairo_restore(context);
}

void RemoveColour(cairo_t* context, double x, double y, double size)
{
    cairo_save(context);
    // This operator takes the saturation from the source, which is none for grey, and keeps hue
    // and brightness of what is there. It works on what was painted before, and greys the
    // background in the square too.
    cairo_set_operator(context, CAIRO_OPERATOR_HSL_SATURATION);
    cairo_set_source_rgb(context, 0.5, 0.5, 0.5);
    cairo_rectangle(context, x, y, size, size);
    cairo_fill(context);
    cairo_restore(context);
}

void DrawName(cairo_t* context, const std::string& name, double x, double y)
{
    cairo_set_font_size(context, 13);
    cairo_text_extents_t extents;
    cairo_text_extents(context, name.c_str(), &extents);
    constexpr double Room = CellWidth - 8;
    // A name that is too wide gets a smaller font: 260 wide at size 13 becomes 13 * 182 / 260 =
    // 9.1.
    if (extents.width > Room)
        cairo_set_font_size(context, 13 * Room / extents.width);

    cairo_set_source_rgb(context, 1, 1, 1);
    cairo_move_to(context, x, y);
    cairo_show_text(context, name.c_str());
}

void DrawCell(cairo_t* context, const Picture& picture, double x, double y)
{
    DrawFitted(context, picture.Pixels.get(), x, y, LargeSize);
    DrawFitted(context, picture.Pixels.get(), x + LargeSize + 8, y + 16, SmallSize);
    DrawFitted(context, picture.Pixels.get(), x + LargeSize + 8, y + 72, SmallSize);
    RemoveColour(context, x + LargeSize + 8, y + 72, SmallSize);

    DrawName(context, picture.Name, x, y + LargeSize + 16);
}

}

void WriteContactSheet(const std::vector<Picture>& pictures, const std::filesystem::path& file)
{
    // Rounds up, so 17 pictures take (17 + 7) / 8 = 3 rows. Without pictures the sheet still gets
    // one empty row.
    const int rows = (static_cast<int>(pictures.size()) + Columns - 1) / Columns;
    const Surface sheet = MakeSurface(Columns * CellWidth, std::max(1, rows) * CellHeight);
    const Context context(cairo_create(sheet.get()));
    cairo_set_source_rgb(context.get(), 0.27, 0.2, 0.5);
    cairo_paint(context.get());
    cairo_select_font_face(context.get(), "Quicksand", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);

    // Picture 10 goes to column 2 of row 1, at x = 386 and y = 166.
    for (int i = 0; i < static_cast<int>(pictures.size()); ++i)
        DrawCell(context.get(), pictures[i], (i % Columns) * CellWidth + 6, (i / Columns) * CellHeight + 6);
    WritePng(sheet.get(), file);
}

}
