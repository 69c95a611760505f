/*
 * Plays a sound as the balloon scales in, then shows the pop effect for its colour.
 */
#pragma once

#include "PieceTypePairs.h"
#include "VariantExplodeAnimationSystem.h"

namespace Match3
{
// A balloon's last moment: it swells and pops.
class Balloon : public VariantExplodeAnimationSystem
{
public:
    void SetUp(PieceType color);
    void PlaySound() override;

private:
    static constexpr int SCALE_IN_STATE = 0;

    std::vector<PieceTypeGameObjectPair> _popEffectPrefabs;
    // Chosen by SetUp; unset if no pair has the colour.
    Asset<Template> _popEffectPrefab;

    void OnExplode();

    FIELDS_OF(VariantExplodeAnimationSystem, _popEffectPrefabs)
};
}
