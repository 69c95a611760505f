#pragma once

#include "PieceVariant.h"

namespace Match3
{
// Pops beside a match of its colour, or of any when it has none, and when a powerup reaches it.
class BalloonPieceVariant : public PieceVariant
{
public:
    void OnEnabled() override;
    bool IsValidMatch(Match3::PieceType matchedColor) const override;
    VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() override;
};
}
