#pragma once

#include "engine/world/Component.h"

class Text;

namespace Common
{
// Shows the game's version, and the build's number where there is one.
class VersionNumberUI : public Component
{
public:
    void OnCreated() override;

private:
    Ref<Text> _versionText;
    std::string _buildNumberAsset; // a content file with nothing else in it

    FIELDS(_versionText, _buildNumberAsset)
};
}
