/*
 * Moves and turns cards while they are dealt, lie on the board, are shuffled or get thrown off it.
 * A dealt card flies from the deck to its place; on the board it checks every frame whether it is
 * uncovered and turns to match, which may set off a lesson. Blank cards get their face through
 * GiveFace, at the latest when they turn.
 */
#include "BoardStates.h"

#include "engine/core/Random.h"
#include "engine/world/Clock.h"
#include "engine/world/Physics.h"
#include "game/solitaire/cards/AllUsedCards.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/GameModeSolitaire.h"
#include "game/solitaire/variants/CardVariants.h"

REGISTER_COMPONENT(Solitaire::DeckToBoardCardState)
REGISTER_COMPONENT(Solitaire::OnBoardCardState)
REGISTER_COMPONENT(Solitaire::ShufflingCardState)
REGISTER_COMPONENT(Solitaire::HitByBurstCardState)

namespace Solitaire
{
namespace
{
void GiveFace(Card& card)
{
    if (!card.GetCardDescription().IsEmpty())
        return;
    CardDescription face = AllUsedCards::Instance->GenerateRandomCard();
    face.Variant = card.CardVariant; // an opened lock is still one
    card.SetCardDescription(face);
}
}

void DeckToBoardCardState::OnEnter()
{
    Object& card = GetObjectOfCard();
    // In flight the card has no colliders, so it can't be pressed or cover others; OnExit brings
    // them back.
    _card->SetCollidersEnabled(false);
    // The card already stands at its place. This has to be read before the card is moved to the
    // deck.
    _destPos = card.GetPosition();
    _destRot = card.GetRotation();
    card.SetPosition(Deck::Instance->GetObject().GetPosition());
    card.SetRotation(0);
    _flyTime = Distance(card.GetPosition(), _destPos) / _flySpeed;
    _flyTimeElapsed = 0;
    _card->FaceUp = false;
    _card->GetView().UpdateView();
}

void DeckToBoardCardState::OnStateUpdate()
{
    if (TimeBeforeRunning > 0)
    {
        // The delay that DealBoardCard hands out runs down here; until then the card waits face
        // down on the deck.
        TimeBeforeRunning -= Clock::GetFrameTime();
        return;
    }
    _card->FaceUp = FaceUp;
    _flyTimeElapsed += Clock::GetFrameTime();
    // A place right at the deck gives a flight time of 0, which would otherwise be divided by.
    const float share = _flyTime > 0 ? _flyTimeElapsed / _flyTime : 1;
    GetObjectOfCard().SetPosition(Lerp(Deck::Instance->GetObject().GetPosition(), _destPos, share));
    GetObjectOfCard().SetRotation(Lerp(0.0f, _destRot, share));
}

void DeckToBoardCardState::OnExit()
{
    _card->SetCollidersEnabled(true);
}

void OnBoardCardState::OnEnter()
{
    _card->GetView().UpdateView();
}

void OnBoardCardState::OnStateUpdate()
{
    const CardVariant& variant = *_card->GetVariants().GetVariant();
    // Works both ways: a card that gets covered again turns back face down.
    const bool wanted = variant.CanBeFaceUp() && IsTopCard(*_card);
    if (_card->FaceUp == wanted)
        return;
    // Before the turn, so that no blank card is ever shown open.
    GiveFace(*_card);
    _card->FaceUp = wanted;
    if (variant.SingleFace())
        _card->GetView().ForceFaceUp();
    if (wanted && _card->CardVariant != Card::CardVariantType::NONE && GameModeSolitaire::Instance)
        GameModeSolitaire::Instance->TeachNews();
}

void OnBoardCardState::OnClicked()
{
    if (_card->FaceUp)
        _card->GetVariants().GetVariant()->OnClicked();
}

bool OnBoardCardState::IsTopCard(const Card& card)
{
    const int order = card.GetView().GetSortingOrder();
    for (const Hit& hit : Physics::Overlapping(card.GetView().GetCollider(), 1u << card.GetObject().Layer))
    {
        // Only a strictly higher order covers a card. Neighbours of equal order may overlap and
        // both stay free.
        const Card* other = hit.What->GetInParents<Card>();
        if (other && other != &card && other->GetView().GetSortingOrder() > order)
            return false;
    }
    return true;
}

void ShufflingCardState::OnEnter()
{
    _timeMoving = 0;
    // The new order holds from the start of the move, not from its end.
    _card->GetView().SetOrderInLayer(Dest.OrderInLayer);
    GiveFace(*_card);
    _card->FaceUp = Dest.FaceUp;
}

void ShufflingCardState::OnStateUpdate()
{
    _timeMoving += Clock::GetFrameTime();
    const float share = _timeMoving / _moveTime;
    GetObjectOfCard().SetPosition(Lerp(Start.Position, Dest.Position, share));
    GetObjectOfCard().SetRotation(Lerp(Start.Rotation, Dest.Rotation, share));
}

void HitByBurstCardState::RandomizeBurst(float force)
{
    // The direction is made one unit long first, so the force is the speed on either side: 10
    // gives about 7.07 up and 7.07 to the left or right.
    Velocity = Vector2{Random::Looks().Chance(0.5f) ? 1.0f : -1.0f, 1}.Normalized() * force;
}

void HitByBurstCardState::OnEnter()
{
    LeaveBoard();
    // The turn depends on the side the card flies to, so Velocity has to be set before the state
    // is entered.
    if (Velocity.X > 0)
        _rotationSpeed = -_rotationSpeed;
}

void HitByBurstCardState::OnStateUpdate()
{
    const float time = Clock::GetFrameTime();
    Spin(_rotationSpeed);
    Velocity += _gravity * time;
    GetObjectOfCard().SetPosition(GetObjectOfCard().GetPosition() + Velocity * time);
    // The card is destroyed by time, wherever it has got to by then.
    _timeBeforeDestroy -= time;
    if (_timeBeforeDestroy < 0)
        GetObjectOfCard().Destroy();
}
}
