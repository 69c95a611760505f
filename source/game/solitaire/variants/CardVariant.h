#pragma once

#include "game/solitaire/cards/CardView.h"

namespace Solitaire
{
// What is special about a card: how it looks, whether it may turn over, and what a tap or a burst does.
class CardVariant : public Component
{
public:
    static constexpr int SCORE_PER_CARD = 100;

    virtual void UpdateView();
    virtual void OnClicked() {}
    virtual void OnHitByBurst(Vector2) {}
    virtual bool SingleFace() const { return false; }
    virtual bool CanBeFaceUp() const { return true; }

    Solitaire::Card& GetCard() const { return *_card; }
    Solitaire::CardView& GetCardView() const { return _card->GetView(); }

protected:
    Ref<Solitaire::Card> _card;

    bool IsUseable() const; // fits on the discard pile
    void Play() const;      // scores and flies to the discard pile
    void KnockOff(Vector2 impact) const;

    FIELDS(_card)
};
}
