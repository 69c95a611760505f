#pragma once

#include "VariantExplodeAnimationSystem.h"

namespace Match3
{
// A frog that has reached the bottom leaps to its goal.
class FrogExplodeAnimationSystem : public VariantExplodeAnimationSystem
{
public:
    void SetUp(Vector2 piecePos);
    void PlaySound() override;

private:
    Vector2 _piecePosition;

    void OnExplode();

    FIELDS_OF(VariantExplodeAnimationSystem)
};
}
