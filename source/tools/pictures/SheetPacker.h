#pragma once

#include "Picture.h"

#include <vector>

namespace Pictures
{

// Where a picture lies on the texture sheets, in texture pixels.
struct Place
{
    int Sheet = 0;
    int X = 0;
    int Y = 0;
};

struct SheetSize
{
    int Width = 0;
    int Height = 0;
};

struct Packing
{
    std::vector<Place> Places; // one for each picture, in their order
    std::vector<SheetSize> Sheets;
};

// Texture pixels around each picture, filled with its own edge.
constexpr int Padding = 2;

// Lays drawn pictures out in rows, the tallest first, on as few sheets as that takes.
// Very large ones get a sheet to themselves, so that the game can load and drop them alone.
Packing PackPictures(const std::vector<Picture>& pictures, int sheetLimit);

}
