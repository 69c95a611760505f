#pragma once

#include "GachaBoxData.h"

#include "engine/world/Component.h"

namespace Common
{
// A part of a chest's picture that takes the sprite of its tier.
struct GachaBoxVisualUISwapTarget
{
    GachaBoxVisualPieceType VisualPieceType = GachaBoxVisualPieceType::OPEN;
    Ref<::Image> Image;
    FIELDS(VisualPieceType, Image)

    void SetImage(const Asset<Picture>& sprite) const;
};

class GachaBoxUI : public Component
{
public:
    void Init(const std::vector<GachaBoxVisualPieceInfo>& chestVisuals, const std::string& name);

private:
    std::vector<GachaBoxVisualUISwapTarget> _visualSwapTargets;

    FIELDS(_visualSwapTargets)
};
}
