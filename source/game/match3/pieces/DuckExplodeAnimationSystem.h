#pragma once

#include "PieceType.h"
#include "VariantExplodeAnimationSystem.h"
#include "engine/drawing/Picture.h"

namespace Match3
{
// A duck that has reached the bottom takes off for its goal.
class DuckExplodeAnimationSystem : public VariantExplodeAnimationSystem
{
public:
    void SetUp(Vector2 piecePos, PieceType pieceType, PieceType color);
    void PlaySound() override;

private:
    struct Look
    {
        Ref<Object> Visual;
        Asset<Template> MatchEffectPrefab;
        Asset<Picture> FlyingSprite; // else the one that is seen
        FIELDS(Visual, MatchEffectPrefab, FlyingSprite)
    };
    Look _duck;
    Look _bigDuck;
    Vector2 _piecePosition;
    Asset<Picture> _flyingSprite;
    PieceType _pieceType = PieceType::NONE;

    void OnExplode();

    FIELDS_OF(VariantExplodeAnimationSystem, _duck, _bigDuck)
};
}
