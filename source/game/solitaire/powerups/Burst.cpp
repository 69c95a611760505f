/*
 * Decides which cards a burst knocks off and in which direction. The candidates are fixed when the
 * burst starts, touches are checked against them, and a card that passes is pushed away. The
 * radial burst also drives its own growth and fading from one running clock.
 */
#include "Burst.h"

#include "engine/core/Random.h"
#include "engine/world/Clock.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/states/BoardStates.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::HorizontalBurst)
REGISTER_COMPONENT(Solitaire::VerticalBurst)
REGISTER_COMPONENT(Solitaire::RadialBurst)

namespace Solitaire
{
void Burst::OnStarted()
{
    // Taken once: cards uncovered by this burst are not in the list and survive it.
    CalcHittableCards();
}

void Burst::CalcHittableCards()
{
    _hittableCards = Board::Instance->GetCards();
    std::erase_if(_hittableCards, [](const Ref<Card>& card) { return !OnBoardCardState::IsTopCard(*card); });
}

void Burst::OnTouch(const Collider& what)
{
    if (const Card* card = what.GetInParents<Card>())
        OnHit(*card);
}

void Burst::OnHit(const Card& card) const
{
    const auto isSame = [&](const Ref<Card>& other) { return other.Get() == &card; };
    // The list is as old as the burst, so the board is asked whether the card is still there.
    if (std::ranges::any_of(_hittableCards, isSame) && Board::Instance->ContainsCard(card))
        card.OnHitByBurst(GetExplosionDirection(card).Normalized() * _explosionForce);
}

Vector2 Burst::GetExplosionDirection(const Card& card) const
{
    const bool isLeft = card.GetObject().GetPosition().X < GetObject().GetPosition().X;
    const bool isTurned = _randomizeExplosionDir ? Random::Looks().Chance(0.5f) : isLeft;
    // Mirrors the sideways part: with a direction of (1, 1), a card to the left flies to (-1, 1).
    // A direction straight up stays the same.
    return isTurned ? Vector2{-_explosionDirection.X, _explosionDirection.Y} : _explosionDirection;
}

void RadialBurst::OnCreated()
{
    _effects->SetLocalScale(0);
}

void RadialBurst::Update()
{
    _elapsedTime += Clock::GetFrameTime();
    const float grown = std::min(_elapsedTime / _growTime, 1.0f);
    _effects->SetLocalScale(grown);
    // The reach grows with the picture: halfway through the growth a maximum of 3 gives 1.5. It
    // stays at full size during the fade, where cards can still be hit.
    _size = _maxSize * grown;
    CheckCollisions();
    if (grown < 1)
        return;
    // Reached once the growth is over, so this can't be negative. With both times at 0.5, 0.75
    // seconds give an alpha of 0.5, and the burst goes after one second.
    const float faded = std::min((_elapsedTime - _growTime) / _fadeoutTime, 1.0f);
    for (const Ref<SpriteRenderer>& sprite : _sprites)
        sprite->Tint.A = 1 - faded;
    if (faded >= 1)
        GetObject().Destroy();
}
}
