#pragma once

#include "game/common/animation/BezierCurve.h"
#include "game/common/states/StateMachine.h"
#include "game/solitaire/cards/Card.h"

namespace Solitaire
{
// Where a card is and how it moves. The piles change at once when a state is entered, while the card still flies.
class CardState : public Common::State
{
public:
    void OnEnter() override {}
    void OnExit() override {}
    void OnStateUpdate() override {}
    virtual void OnClicked() {}
    virtual bool IsAtWork() const { return false; } // something is to come of it

    Solitaire::Card& GetCard() const { return *_card; }

protected:
    Ref<Solitaire::Card> _card;

    Object& GetObjectOfCard() const { return _card->GetObject(); }
    void Spin(float speed) const; // degrees a second
    void LeaveBoard() const;      // in front of what still lies there

    FIELDS_OF(Common::State, _card)
};

// A card on a bent way to a pile or to another card.
class FlyingCardState : public CardState
{
protected:
    float _offsetUpY = 2; // how high the way is bent
    float _flyTime = 0.75f;
    float _timeFlying = 0;
    Common::BezierCurve _bezierCurve;

    void BeginFlight(Vector2 dest);
    float Fly(); // the share of the way that is done

    FIELDS_OF(CardState, _offsetUpY, _flyTime)
};
}
