/*
 * Gives five kinds of multi-hit pieces their sounds. Each constructor picks one key for a hit and
 * one for a match; all other behaviour comes from MultiHitPieceVariant. The keys are assigned in
 * the constructor body, which runs after the base class is built, so they replace what the base
 * had set.
 */
#include "VesselPieceVariants.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::VasePieceVariant)
REGISTER_COMPONENT(Match3::OysterPieceVariant)
REGISTER_COMPONENT(Match3::PumpkinPieceVariant)
REGISTER_COMPONENT(Match3::SoapPieceVariant)
REGISTER_COMPONENT(Match3::TreasureBottlePieceVariant)

namespace Match3
{
VasePieceVariant::VasePieceVariant()
{
    _hitSoundKey = SoundDictionary::VASE_HIT;
    _matchSoundKey = SoundDictionary::VASE_MATCH;
}

OysterPieceVariant::OysterPieceVariant()
{
    _hitSoundKey = SoundDictionary::OYSTER_HIT;
    _matchSoundKey = SoundDictionary::OYSTER_MATCH;
}

PumpkinPieceVariant::PumpkinPieceVariant()
{
    _hitSoundKey = SoundDictionary::PUMPKIN_HIT;
    _matchSoundKey = SoundDictionary::PUMPKIN_MATCH;
}

SoapPieceVariant::SoapPieceVariant()
{
    _hitSoundKey = SoundDictionary::SOAP_HIT;
    _matchSoundKey = SoundDictionary::SOAP_MATCH;
}

TreasureBottlePieceVariant::TreasureBottlePieceVariant()
{
    _hitSoundKey = SoundDictionary::TREASURE_BOTTLE_HIT;
    _matchSoundKey = SoundDictionary::TREASURE_BOTTLE_MATCH;
}
}
