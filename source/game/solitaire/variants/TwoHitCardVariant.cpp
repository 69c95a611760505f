/*
 * Makes a card wait until its pieces are broken. A tap that fits throws the top discard card at
 * it, and a piece breaks only when that card arrives; a burst breaks one at once. With no pieces
 * left it plays and is knocked off like a plain card.
 */
#include "TwoHitCardVariant.h"

#include "game/common/sound/SoundManager.h"
#include "game/solitaire/cards/CardContainer.h"

REGISTER_COMPONENT(Solitaire::TwoHitCardVariant)

namespace Solitaire
{
void TwoHitCardVariant::UpdateView()
{
    CardVariant::UpdateView();
    for (const Ref<CardBreakablePiece>& piece : _pieces)
        piece->GetObject().SetActive(true);
}

void TwoHitCardVariant::OnClicked()
{
    if (!IsUseable())
        return GetCardView().Refuse();
    if (_pieces.empty())
        return Play();
    // With two pieces, two taps send two cards, and a third tap does nothing.
    if (_cardsUnderway == std::ssize(_pieces))
        return;
    ++_cardsUnderway;
    Discard::Instance->GetTopCard()->OnUsedForTwoHit(*this);
}

void TwoHitCardVariant::OnThrownCardArrived()
{
    --_cardsUnderway;
    OnHit();
}

void TwoHitCardVariant::OnHit()
{
    // A burst may have broken the last piece while a card was still on its way.
    if (_pieces.empty())
        return;
    if (_pieces.size() == 2)
        SoundManager::SoundManager::TryPlay("two_hit_match");
    _pieces.back()->Break();
    _pieces.pop_back();
}

void TwoHitCardVariant::OnHitByBurst(Vector2 impact)
{
    if (_pieces.empty())
        KnockOff(impact);
    else
        OnHit();
}
}
