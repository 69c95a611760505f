#pragma once

#include "CardVariant.h"

#include "game/solitaire/cards/CardBreakablePiece.h"

namespace Solitaire
{
// Boarded up: each plank costs a card of the discard pile, thrown at it.
class TwoHitCardVariant : public CardVariant
{
public:
    void UpdateView() override;
    void OnClicked() override;
    void OnHitByBurst(Vector2 impact) override;
    void OnHit(); // breaks one plank
    void OnThrownCardArrived();

private:
    std::vector<Ref<CardBreakablePiece>> _pieces;
    int _cardsUnderway = 0; // no card is thrown that would find nothing to break

    FIELDS_OF(CardVariant, _pieces)
    WATCH(_cardsUnderway)
};
}
