/*
 * Dresses a chest in its tier's pictures by matching its swap targets with the given visuals by
 * part.
 */
#include "GachaBoxUI.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"

#include <algorithm>

REGISTER_COMPONENT(Common::GachaBoxUI)

namespace Common
{
void GachaBoxVisualUISwapTarget::SetImage(const Asset<Picture>& sprite) const
{
    // Without a sprite the picture from content stays, rather than going blank.
    if (Image && sprite)
        Image->Sprite = sprite;
}

void GachaBoxUI::Init(const std::vector<GachaBoxVisualPieceInfo>& chestVisuals, const std::string& name)
{
    if (!name.empty())
        GetObject().Name = name;
    // Targets without a matching visual are left alone, so a tier may supply just some parts.
    for (const GachaBoxVisualUISwapTarget& target : _visualSwapTargets)
        if (const auto visual =
                std::ranges::find(chestVisuals, target.VisualPieceType, &GachaBoxVisualPieceInfo::VisualPieceType);
            visual != chestVisuals.end())
            target.SetImage(visual->Sprite);
}
}
