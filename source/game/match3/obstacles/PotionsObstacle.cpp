/*
 * Breaks the bottles of a cabinet until none is left, then removes it. OnHit decides how many to
 * try, ChooseBottle picks which, and OnBottleMatched takes that one out of _potions and lowers
 * HitsRemaining with it. The last bottle leads to OnMatch.
 */
#include "PotionsObstacle.h"

#include "PotionBottle.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::PotionsObstacle)

namespace Match3
{
namespace
{
constexpr PieceType MixedColors[PotionsObstacle::MAX_HITS] = {PieceType::RED, PieceType::GREEN, PieceType::YELLOW,
                                                              PieceType::BLUE};
}

void PotionsObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = MAX_HITS;
}

void PotionsObstacle::SetColorType(PieceType color)
{
    Obstacle::SetColorType(color);
    if (_potions.empty())
        return Log::Error("No potions have been set");
    for (std::size_t index = 0; index < _potions.size(); ++index)
    {
        // A cabinet without a colour goes through the four mixed ones in turn; index 4 would start
        // again at red.
        const PieceType own = color == PieceType::NONE ? MixedColors[index % MAX_HITS] : color;
        const auto* pair = PieceTypeSpritePair::GetPairFromList(own, _potionSpriteLib);
        if (!pair)
            return Log::Error("Could not find PieceTypeSpritePair for PieceType {}", NameOf(own));
        _potions[index]->SetColor(own, pair->_sprite);
    }
}

void PotionsObstacle::OnHit(int numHits, PieceType color)
{
    if (_potions.empty())
        return Log::Error("Potion Cabinet hit with zero potions");
    const int left = static_cast<int>(_potions.size());
    // A hit breaks one bottle unless it is strong enough for all: with four left, 1 to 3 break one
    // and 4 breaks four. The number is fixed beforehand because _potions shrinks in the loop. With
    // a plain colour, rounds that find no such bottle do nothing.
    for (int bottles = numHits < left ? 1 : left; bottles > 0; --bottles)
        OnBottleMatched(color);
}

bool PotionsObstacle::MindsMatchOf(PieceType color) const
{
    return ChooseBottle(color) != _potions.end();
}

std::vector<Ref<PotionBottle>>::const_iterator PotionsObstacle::ChooseBottle(PieceType color) const
{
    // A powerup may take any bottle, drawn anew at each call, so a MindsMatchOf before the hit
    // doesn't settle which one breaks. There must be a bottle left: three give an index from 0 to
    // 2.
    if (Piece::IsPowerup(color))
        return _potions.begin() + Random::Play().Integer(0, static_cast<int>(_potions.size()) - 1);
    return std::ranges::find_if(_potions, [&](const Ref<PotionBottle>& bottle) { return bottle->GetColor() == color; });
}

void PotionsObstacle::OnBottleMatched(PieceType color)
{
    const auto bottle = ChooseBottle(color);
    if (bottle == _potions.end())
        return;
    // The effect needs the bottle's colour and place, so it comes before the erase, which makes
    // the iterator invalid.
    PieceTypeParticleRecolorer::Create(_onPotionMatchedEffectPrefab, (*bottle)->GetColor(),
                                       (*bottle)->GetObject().GetPosition());
    (*bottle)->OnMatched();
    _potions.erase(bottle);
    --HitsRemaining;
    _animator->SetTrigger("HIT");
    PlayRestartSfx(SoundDictionary::POTIONS_HIT);
    // The goal counts bottles, not cabinets, under the cabinet's colour rather than the bottle's.
    GoalsManager::Instance->Increment(GoalType::POTIONS, GetColorType(), 1);
    if (_potions.empty())
        OnMatch();
}

void PotionsObstacle::OnMatch()
{
    ShowEffect(_onMatchedEffectPrefab);
    PlaySingleInstanceSfx(SoundDictionary::POTIONS_MATCH);
    RemoveFromBoard();
}
}
