#pragma once

#include "Drawing.h"

#include <array>
#include <filesystem>
#include <string>
#include <vector>

namespace Pictures
{

// One SVG file and what the game needs to know of it. Lengths are design pixels.
struct Picture
{
    std::string Name; // path below the picture folder, without ending: "board/piece_red"
    std::filesystem::path File;
    double Width = 0;
    double Height = 0;
    std::array<double, 4> Border{}; // nine-slice: left, top, right, bottom
    std::array<double, 2> Pivot{0.5, 0.5};
    std::array<double, 4> View{}; // the part of the file that it shows: left, top, width, height; none for all
    double Scale = 1;             // of the size in the file, for what is shown much larger or smaller elsewhere
    Surface Pixels;

    // Pictures of one top folder are shown together, and so share texture sheets.
    std::string TopFolder() const;
};

// All pictures below a folder, ordered by name, with the borders and pivots
// that the `pictures.json` beside them sets; it also names parts of large ones, and other sizes:
// "area_1_map": { "of": "area_1", "view": [0, 700, 1300, 640] }, "chest": { "of": "icon_chest", "scale": 3 }.
// Nothing is drawn yet.
std::vector<Picture> FindPictures(const std::filesystem::path& folder);

// Draws all pictures, on all cores. Throws with every file that is no sound SVG.
void DrawPictures(std::vector<Picture>& pictures, double scale);

}
