/*
 * Gives the card states their shared movements: turning, leaving the board and flying along a
 * curve. A flying state calls BeginFlight on entering, then Fly at each update until the share it
 * returns reaches 1.
 */
#include "CardState.h"

#include "engine/world/Clock.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardView.h"

namespace Solitaire
{
namespace
{
constexpr int AboveAllPiles = 600;
}

void CardState::Spin(float speed) const
{
    Object& card = GetObjectOfCard();
    card.SetRotation(card.GetRotation() + speed * Clock::GetFrameTime());
}

void CardState::LeaveBoard() const
{
    Board::Instance->RemoveCard(*_card);
    _card->SetCollidersEnabled(false);
    _card->GetView().SetOrderInLayer(AboveAllPiles + _card->GetView().GetSortingOrder());
}

void FlyingCardState::BeginFlight(Vector2 dest)
{
    const Vector2 start = GetObjectOfCard().GetPosition();
    _timeFlying = 0;
    // The bend is measured from the start, not the goal: from (0, 0) to (4, -3) with an offset of
    // 2, the middle point is (2, 2).
    _bezierCurve = {start, {(start.X + dest.X) / 2, start.Y + _offsetUpY}, dest};
}

float FlyingCardState::Fly()
{
    _timeFlying += Clock::GetFrameTime();
    // A flight time of 0, as for a card that is already there, counts as landed and is not divided
    // by.
    const float share = _flyTime > 0 ? std::min(_timeFlying / _flyTime, 1.0f) : 1;
    GetObjectOfCard().SetPosition(_bezierCurve.GetPosition(share));
    return share;
}
}
