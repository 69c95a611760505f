/*
 * Looks up chest data by tier and a picture by part; the first match counts.
 */
#include "GachaBoxData.h"

#include <algorithm>

namespace Common
{
Asset<Picture> GachaBoxComponents::GetPieceVisual(GachaBoxVisualPieceType pieceType) const
{
    const auto found = std::ranges::find(Visuals, pieceType, &GachaBoxVisualPieceInfo::VisualPieceType);
    return found == Visuals.end() ? Asset<Picture>() : found->Sprite;
}

const GachaBoxComponents* GachaBoxComponentSet::GetGachaComponents(ChestRewardType type) const
{
    const auto found = std::ranges::find(GachaBoxData, type, &GachaBoxComponents::Type);
    // Points into the set's own vector, so it holds only as long as that stays unchanged.
    return found == GachaBoxData.end() ? nullptr : &*found;
}
}
