/*
 * Carries cards between the deck, the board and the discard pile. A draw or a play puts the card
 * on the discard pile as its flight begins, so a tap during the flight can already be matched with
 * it; landing only calls AddToDiscard. From the pile a card can be thrown on at a two-hit card,
 * and is destroyed when it gets there. The count of draws since a playable card is shared by all
 * cards, and a play from the board sets it back to 0.
 */
#include "PileStates.h"

#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/Utils.h"
#include "game/solitaire/cards/AllUsedCards.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardView.h"
#include "game/solitaire/session/ScoreManager.h"
#include "game/solitaire/session/StreakSFX.h"
#include "game/solitaire/variants/TwoHitCardVariant.h"

REGISTER_COMPONENT(Solitaire::InDeckCardState)
REGISTER_COMPONENT(Solitaire::DeckToDiscardCardState)
REGISTER_COMPONENT(Solitaire::BoardToDiscardCardState)
REGISTER_COMPONENT(Solitaire::InDiscardCardState)
REGISTER_COMPONENT(Solitaire::ClearingTwoHitCardState)

namespace Solitaire
{
namespace
{
void SetOrderInPile(const Card& card, const CardContainer& pile)
{
    // The pile has to hold the card already, since its order comes from its index there.
    card.GetView().SetOrderInLayer(pile.MinOrderInLayer + pile.GetIndex(card));
}
}

void InDeckCardState::OnEnter()
{
    _card->FaceUp = false;
    _card->GetView().UpdateView();
    // Puts the card in its place now instead of at the next update.
    OnStateUpdate();
}

void InDeckCardState::OnStateUpdate()
{
    const Deck& deck = *Deck::Instance;
    if (!deck.ContainsCard(*_card))
        return; // it has become a coin
    SetOrderInPile(*_card, deck);
    // The top card lies right on the deck's position and the others stick out to the left: of five
    // cards, index 4 has none above it, and index 0 has four and lies 0.4 to the left.
    const auto cardsAbove = static_cast<float>(deck.GetCount() - 1 - deck.GetIndex(*_card));
    GetObjectOfCard().SetPosition(deck.GetObject().GetPosition() - Vector2{_offsetBetweenCards * cardsAbove, 0});
}

void InDeckCardState::OnClicked()
{
    // OnExit pops a card without saying which, so no other than the top one may be drawn.
    if (Deck::Instance->GetCount() == 0 || Deck::Instance->GetTopCard() != _card)
        return;
    StreakSFX::Instance->Reset();
    _stateMachine->SetState<DeckToDiscardCardState>();
}

void InDeckCardState::OnExit()
{
    Deck::Instance->PopCard();
}

void DeckToDiscardCardState::OnEnter()
{
    ScoreManager::Instance->OnCardDrawn();
    _card->SetCollidersEnabled(false);
    SoundManager::SoundManager::TryPlayRestart(_sfx);
    // Counted before the face is chosen, so this draw is included: after a play the first blank
    // card gets a random face at 1, and the second a playable one at 2.
    ++_cardDrawsSincePlayable;
    _card->SetCardDescription(GenerateCardType());
    Discard::Instance->AddCard(*_card);
    _card->FaceUp = true;
    SetOrderInPile(*_card, *Discard::Instance);

    const Vector2 dest = Discard::Instance->GetObject().GetPosition() - Vector2{0, _offsetDownY};
    // The speed is fixed, not the time: a way of 5 at speed 10 takes half a second.
    _flyTime = Distance(GetObjectOfCard().GetPosition(), dest) / _flySpeed;
    BeginFlight(dest);
}

CardDescription DeckToDiscardCardState::GenerateCardType() const
{
    const CardDescription own = _card->GetCardDescription();
    // A card that brings its own face keeps it and leaves the count as it is, so a playable face
    // that is due waits for the next blank card.
    if (!own.IsEmpty())
        return own;
    const bool mustBePlayable = _cardDrawsSincePlayable >= DRAWS_BETWEEN_PLAYABLE;
    if (mustBePlayable)
        _cardDrawsSincePlayable = 0;
    AllUsedCards& faces = *AllUsedCards::Instance;
    CardDescription face = mustBePlayable ? faces.GenerateUseableCard() : faces.GenerateRandomCard();
    faces.OnCardUsed(face);
    face.Variant = own.Variant; // a wild card stays wild
    return face;
}

void DeckToDiscardCardState::OnStateUpdate()
{
    const float share = Fly();
    // One full turn, tied to the way done and not to the time: a quarter of the way is -90
    // degrees. It ends upright, as InDiscardCardState wants it.
    GetObjectOfCard().SetRotation(-360 * share);
    if (share >= 1)
        _card->AddToDiscard();
}

void BoardToDiscardCardState::OnEnter()
{
    // Off the board at take-off, so a lock opens when its key leaves and not when the key lands.
    Board::Instance->RemoveCard(*_card);
    _card->SetCollidersEnabled(false);
    SoundManager::SoundManager::TryPlayRestart(_sfx);
    DeckToDiscardCardState::OnCardPlayed();
    _card->FaceUp = true;
    Discard::Instance->AddCard(*_card);
    BeginFlight(Discard::Instance->GetObject().GetPosition() - Vector2{0, _offsetDownY});
    SetOrderInPile(*_card, *Discard::Instance);
}

void BoardToDiscardCardState::OnStateUpdate()
{
    const float share = Fly();
    Spin(_rotationSpeed);
    if (share < 1)
        return;
    if (_landing)
        Object::Create(*_landing, Discard::Instance->GetObject().GetPosition());
    _card->AddToDiscard();
}

void InDiscardCardState::OnEnter()
{
    GetObjectOfCard().SetRotation(0);
    // Finds the highest card that has landed and hides the landed ones below it. With 0 and 1
    // landed and 2 still flying, 0 is hidden while 1 and 2 are shown.
    const std::vector<Ref<Card>> cards = Discard::Instance->GetCards();
    int highest = 0;
    for (int index = 0; index < std::ssize(cards); ++index)
        if (cards[index]->IsIn<InDiscardCardState>())
            highest = index;
    for (int index = 0; index < std::ssize(cards); ++index)
        cards[index]->GetView().SetVisible(index >= highest || !cards[index]->IsIn<InDiscardCardState>());
}

void InDiscardCardState::OnStateUpdate()
{
    Object& card = GetObjectOfCard();
    const Vector2 pile = Discard::Instance->GetObject().GetPosition();
    // The flights end a little below the pile, and this closes the gap: 0.1 at speed 10 takes a
    // hundredth of a second.
    card.SetPosition(Utils::MoveTowards(card.GetPosition(), pile, _flySpeed * Clock::GetFrameTime()));
}

void InDiscardCardState::OnExit()
{
    Discard::Instance->TakeCard(*_card);
}

ClearingTwoHitCardState::ClearingTwoHitCardState()
{
    // Negative, so the way sags below the start instead of rising above it.
    _offsetUpY = -0.5f;
    _flyTime = 1;
}

void ClearingTwoHitCardState::OnEnter()
{
    Discard::Instance->TakeCard(*_card); // a fast player throws it before it has landed
    // TwoHitCard must be set before this state is entered, as the goal is read here once.
    BeginFlight(TwoHitCard->GetObject().GetPosition());
}

void ClearingTwoHitCardState::OnStateUpdate()
{
    const float share = Fly();
    Spin(_rotationSpeed);
    if (share < 1)
        return;
    // The target may be gone by the time the card arrives; the thrown card is destroyed all the
    // same.
    if (TwoHitCard)
        TwoHitCard->OnThrownCardArrived();
    GetObjectOfCard().Destroy();
}
}
