#pragma once

#include "Picture.h"

#include <filesystem>
#include <vector>

namespace Pictures
{

// Writes drawn pictures as `sheet-N.pixels` and, last, the `pictures.json` that tells the game
// where on them each picture is.
void WriteSheets(const std::vector<Picture>& pictures, double scale, const std::filesystem::path& folder);

}
