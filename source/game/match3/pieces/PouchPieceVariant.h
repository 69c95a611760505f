#pragma once

#include "MultiHitPieceVariant.h"
#include "game/common/sound/SoundDescriptions.h"

namespace Match3
{
// Holds a powerup, which takes its place when it is opened. The level may say which.
class PouchPieceVariant : public MultiHitPieceVariant
{
public:
    PouchPieceVariant();

    void SetExtraDetails(int startState, const std::vector<std::string>& extraDetails) override;
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;
    bool CanBeHit() const override { return !_matched; }

protected:
    void OnHitTaken() override;
    bool OnLastHit() override;

private:
    Asset<SoundManager::SoundInfo> _secondPouchHitSFX;
    Match3::PieceType _burstTypeToBecome = Match3::PieceType::NONE;
    bool _matched = false;

    void Reveal();

    FIELDS_OF(MultiHitPieceVariant, _secondPouchHitSFX)
    WATCH(_burstTypeToBecome)
};
}
