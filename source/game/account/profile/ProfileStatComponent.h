/*
 * Shows one statistic of a profile: Init puts an icon, a name and a ready-made value text into the
 * three referenced parts.
 */
#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

class Image;
class Text;

namespace Common
{
// One thing that a profile counts.
class ProfileStatComponent : public Component
{
public:
    void Init(const Asset<Picture>& icon, const std::string& statName, const std::string& statValue);

private:
    Ref<Image> _statIcon;
    Ref<Text> _statNameText;
    Ref<Text> _statValueText;

    FIELDS(_statIcon, _statNameText, _statValueText)
};
}
