/*
 * Sorts pictures by top folder and then by falling height, and sets each into the first row of its
 * folder that has room. Each top folder has a FolderPacker of its own, so no sheet is shared
 * between two folders. All packers append to the one Packing, and a sheet's number is its index
 * there. Large pictures go past the packers, straight to a new sheet.
 */
#include "SheetPacker.h"

#include <algorithm>
#include <map>
#include <numeric>
#include <string>
#include <tuple>

namespace Pictures
{

namespace
{

// Compared with the picture's Width and Height, not with the size of its drawn surface; one of
// exactly 1000 still shares.
constexpr double LargestShared = 1000;

struct Row
{
    int Sheet = 0;
    int Y = 0;
    int Height = 0;
    int Used = 0;
};

class FolderPacker
{
public:
    FolderPacker(Packing& packing, int sheetLimit) : _packing(packing), _limit(sheetLimit) {}

    Place Add(int width, int height)
    {
        // The reference holds only until the next row is started, which may move them all.
        Row& row = FindRow(width, height);
        const Place place{row.Sheet, row.Used, row.Y};
        row.Used += width;

        SheetSize& sheet = _packing.Sheets[row.Sheet];
        sheet.Width = std::max(sheet.Width, row.Used);
        return place;
    }

private:
    Row& FindRow(int width, int height)
    {
        // With a limit of 2048, a row used up to 2000 still takes a width of 48, but not 49.
        const auto fits = [&](const Row& row) { return row.Height >= height && row.Used + width <= _limit; };
        const auto row = std::ranges::find_if(_rows, fits);
        return row != _rows.end() ? *row : StartRow(height);
    }

    Row& StartRow(int height)
    {
        const auto hasRoom = [&](int sheet) { return _packing.Sheets[sheet].Height + height <= _limit; };
        auto sheet = std::ranges::find_if(_sheets, hasRoom);
        if (sheet == _sheets.end())
        {
            _sheets.push_back(static_cast<int>(_packing.Sheets.size()));
            _packing.Sheets.emplace_back();
            // The push may have moved the numbers, so the old iterator can't be used any more.
            sheet = std::prev(_sheets.end());
        }
        int& bottom = _packing.Sheets[*sheet].Height;
        bottom += height;
        // The sheet has grown already, so its former bottom is where the row begins.
        return _rows.emplace_back(Row{*sheet, bottom - height, height, 0});
    }

    Packing& _packing;
    int _limit;
    std::vector<int> _sheets;
    std::vector<Row> _rows;
};

}

Packing PackPictures(const std::vector<Picture>& pictures, int sheetLimit)
{
    const auto width = [&](int index) { return cairo_image_surface_get_width(pictures[index].Pixels.get()); };
    const auto height = [&](int index) { return cairo_image_surface_get_height(pictures[index].Pixels.get()); };

    std::vector<int> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    // Negated sizes put the largest first; the index settles ties, so that the same pictures are
    // packed alike each time.
    std::ranges::sort(order, {},
                      [&](int index)
                      { return std::tuple(pictures[index].TopFolder(), -height(index), -width(index), index); });

    Packing packing;
    packing.Places.resize(pictures.size());
    std::map<std::string, FolderPacker> folders;
    for (const int index : order)
    {
        const Picture& picture = pictures[index];
        if (std::max(picture.Width, picture.Height) > LargestShared)
        {
            // Taken before the push, this is the index of the new sheet. X and Y stay 0, by which
            // SheetWriter knows that there is no padding.
            packing.Places[index].Sheet = static_cast<int>(packing.Sheets.size());
            packing.Sheets.push_back({width(index), height(index)});
            continue;
        }
        FolderPacker& folder = folders.try_emplace(picture.TopFolder(), packing, sheetLimit).first->second;
        const Place corner = folder.Add(width(index) + 2 * Padding, height(index) + 2 * Padding);
        // The corner is that of the padding: the first picture of a folder lies at 2, 2.
        packing.Places[index] = {corner.Sheet, corner.X + Padding, corner.Y + Padding};
    }
    return packing;
}

}
