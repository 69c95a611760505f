#pragma once

#include "MultiHitPieceVariant.h"

namespace Match3
{
// Frozen in ice: only powerups and consumables reach it. The level says how thick the ice is.
class PiggyBankPieceVariant : public MultiHitPieceVariant
{
public:
    void SetExtraDetails(int startState, const std::vector<std::string>& extraDetails) override;
    void OnSelected() override;
    bool IsValidMatch(Match3::PieceType matchedColor) const override;
    VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() override;

protected:
    void IncrementSprite() override;
    void OnHitTaken() override;
    bool OnLastHit() override;

private:
    static constexpr const char* HITS_REMAINING_PARAM = "HitsRemaining";

    Asset<Template> _onMatchedEffectPrefab;

    FIELDS_OF(MultiHitPieceVariant, _onMatchedEffectPrefab)
};
}
