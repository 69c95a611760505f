/*
 * Turns the piece into a powerup instead of removing it. SetExtraDetails picks the powerup
 * beforehand, the hits are counted by the base class, and the last one leads to Reveal, which
 * changes the type and lets the piece go on. From then on the pouch refuses hits.
 */
#include "PouchPieceVariant.h"

#include "ObstaclePieceGoalTracker.h"
#include "Piece.h"
#include "engine/animation/Animator.h"
#include "engine/core/Random.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::PouchPieceVariant)

namespace Match3
{
namespace
{
// Names that are no powerup are dropped, and if none remains the five below are used. A name given
// twice stays in the list twice.
std::vector<PieceType> FindPowerups(const std::vector<std::string>& names)
{
    std::vector<PieceType> powerups;
    for (const std::string& name : names)
        if (const PieceType type = LevelConfigFile::GetPieceType(name); Piece::IsPowerup(type))
            powerups.push_back(type);
    if (!powerups.empty())
        return powerups;
    return {PieceType::ROCKET_VERTICAL, PieceType::ROCKET_HORIZONTAL, PieceType::BOMB, PieceType::HELICOPTER,
            PieceType::DISCO};
}
}

PouchPieceVariant::PouchPieceVariant()
{
    _hitSoundKey = SoundDictionary::POUCH_HIT;
    _matchSoundKey = SoundDictionary::POUCH_MATCH;
}

void PouchPieceVariant::SetExtraDetails(int, const std::vector<std::string>& extraDetails)
{
    const std::vector<Match3::PieceType> powerups = FindPowerups(extraDetails);
    // Settled here and not when the pouch opens. Until this has run the type is NONE, so it must
    // come before the last hit.
    _burstTypeToBecome = Random::Play().Pick(powerups);
}

bool PouchPieceVariant::OnMatched(int numHits, Referable* source, const SharedMatch& match)
{
    // An opened pouch answers before the base class is asked, so that one counts no further hit.
    return !_matched && MultiHitPieceVariant::OnMatched(numHits, source, match);
}

void PouchPieceVariant::OnHitTaken()
{
    const std::string& second = _secondPouchHitSFX.GetName();
    if (_animator)
        _animator->SetTrigger(_hitTrigger);
    // The second sound is optional: without a name the usual hit sound is played for that hit too.
    SoundManager::SoundManager::TryPlayRestart(_particleHitCounter == 2 && !second.empty() ? second : _hitSoundKey);
}

// It doesn't go: what was in it stands in its place.
bool PouchPieceVariant::OnLastHit()
{
    MultiHitPieceVariant::OnLastHit();
    Reveal();
    return false;
}

void PouchPieceVariant::Reveal()
{
    // Set before the type changes, so a hit that comes in during the change is already refused.
    _matched = true;
    if (ObstaclePieceGoalTracker::Instance) // there is room for the next one
        ObstaclePieceGoalTracker::Instance->IncrementNumActive(Match3::PieceType::POUCH, -1);
    Piece->SetPieceType(_burstTypeToBecome);
    // One that is on its way finishes it first.
    if (Piece->IsSwapping())
        Piece->OnErrorMatch();
    else if (Piece->IsAtRest())
        Piece->OnReachedRest();
}
}
