/*
 * Picks the rock gem's two sounds and sets what may hit it: until _particleHitCounter reaches
 * _numBurstHits only a powerup counts, afterwards a match of any colour does.
 */
#include "RockGemPieceVariant.h"

#include "Piece.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::RockGemPieceVariant)

namespace Match3
{
RockGemPieceVariant::RockGemPieceVariant()
{
    _hitSoundKey = SoundDictionary::ROCK_GEM_HIT;
    _matchSoundKey = SoundDictionary::ROCK_GEM_MATCH;
}

bool RockGemPieceVariant::IsValidMatch(Match3::PieceType matchedColor) const
{
    return _particleHitCounter >= _numBurstHits || Match3::Piece::IsPowerup(matchedColor);
}
}
