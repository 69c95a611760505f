#pragma once

#include "Picture.h"

#include <filesystem>
#include <vector>

namespace Pictures
{

// Writes `pictures.pixels`, where each picture can be read by itself, and, last, the `pictures.json` that tells the game
// where to find it there, and where it belongs on the texture sheets.
void WriteSheets(const std::vector<Picture>& pictures, double scale, const std::filesystem::path& folder);

}
