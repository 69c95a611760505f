#pragma once

#include "Picture.h"

#include <filesystem>
#include <vector>

namespace Pictures
{

// One picture of all drawn pictures with their names, on the purple of the board. Each is shown
// large, and as small as on a little phone, in colour and in grey: there too, players must tell
// the pieces apart.
void WriteContactSheet(const std::vector<Picture>& pictures, const std::filesystem::path& file);

}
