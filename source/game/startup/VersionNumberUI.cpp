/*
 * Writes the version and the build number into a text once, when the component is created, in the
 * form "1.0.0 (57)".
 */
#include "VersionNumberUI.h"

#include "game/common/ui/Parts.h"

#include "engine/core/Assets.h"
#include "engine/interface/Text.h"
#include "ApplicationRuntime.h"

REGISTER_COMPONENT(Common::VersionNumberUI)

namespace Common
{
void VersionNumberUI::OnCreated()
{
    // A file that can't be read gives "1.0.0 (--)".
    std::string build = Assets::ReadText(_buildNumberAsset).value_or("--");
    // A line break at the end of the file would otherwise land inside the brackets. The letter is
    // taken as unsigned because isspace is undefined for negative values.
    std::erase_if(build, [](unsigned char letter) { return std::isspace(letter); });
    Write(_versionText, fmt::format("{} ({})", ApplicationRuntime::Version, build));
}
}
