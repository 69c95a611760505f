#pragma once

#include "CabinetObstacle.h"

#include "game/match3/pieces/PieceTypePairs.h"

class Animator;

namespace Match3
{
class PotionBottle;

// A cabinet of four potions: one each of red, green, yellow and blue, or all of the cabinet's own colour.
class PotionsObstacle : public CabinetObstacle
{
public:
    static constexpr int MAX_HITS = 4;

    void SetObstacleType(ObstacleType obstacle) override;
    void SetColorType(PieceType color) override;
    using CabinetObstacle::OnHit;
    void OnHit(int numHits, PieceType color) override;
    void OnMatch() override;
    bool MindsMatchOf(PieceType color) const override;

private:
    std::vector<Ref<PotionBottle>> _potions; // those that are left
    std::vector<PieceTypeSpritePair> _potionSpriteLib;
    Ref<Animator> _animator;
    Asset<Template> _onPotionMatchedEffectPrefab;
    Asset<Template> _onMatchedEffectPrefab;

    void OnBottleMatched(PieceType color);
    std::vector<Ref<PotionBottle>>::const_iterator ChooseBottle(PieceType color) const; // the end when none fits

    FIELDS_OF(CabinetObstacle, _potions, _potionSpriteLib, _animator, _onPotionMatchedEffectPrefab,
              _onMatchedEffectPrefab)
};
}
