/*
 * Turns what happens to a card into a change of its state or a call to its variant. The methods
 * that move a card fetch the target state from the state machine, fill in its data and then switch
 * to it. Taps go to the current state, and directed bursts to the variant. The questions about
 * flights and shuffles are answered from the current state, so the card keeps no flags of its own
 * for them.
 */
#include "Card.h"

#include "CardDescription.h"
#include "CardView.h"
#include "engine/core/Random.h"
#include "engine/world/Collider.h"
#include "game/solitaire/states/BoardStates.h"
#include "game/solitaire/states/PileStates.h"
#include "game/solitaire/variants/CardVariants.h"
#include "game/solitaire/variants/TwoHitCardVariant.h"

REGISTER_COMPONENT(Solitaire::Card)

namespace Solitaire
{
namespace
{
constexpr float HammerForce = 2;
}

void Card::OnCreated()
{
    // The number is raised before it is used, so the first card is Card1.
    _cardIndex = ++NextCardIndex;
    GetObject().Name = fmt::format("Card{}", _cardIndex);
}

CardView& Card::GetView() const
{
    return *_cardView;
}

CardVariants& Card::GetVariants() const
{
    return *_cardVariants;
}

CardDescription Card::GetCardDescription() const
{
    return {CardSuit, CardValue, CardVariant};
}

void Card::SetCardDescription(const CardDescription& description)
{
    CardSuit = description.Suit;
    CardValue = description.Value;
    CardVariant = description.Variant;
}

void Card::SetCardVariant(CardVariantType variant)
{
    // The field and the behaviour have to change together; setting the field alone would leave the
    // old variant at work.
    CardVariant = variant;
    _cardVariants->SetVariant(variant);
}

bool Card::IsBurst() const
{
    return CardVariant == CardVariantType::BURST_RADIAL || CardVariant == CardVariantType::BURST_VERTICAL ||
           CardVariant == CardVariantType::BURST_HORIZONTAL;
}

// The test has a direction: only the other card's being wild lets anything fit. If this card is
// the wild one, the values decide.
bool Card::IsAdjacent(const Card& other) const
{
    return other.CardVariant == CardVariantType::WILD || GetCardDescription().IsAdjacent(other.GetCardDescription());
}

CardState* Card::GetCurrentState() const
{
    // Null when there is no current state or it isn't a CardState, so callers have to test it.
    return dynamic_cast<CardState*>(_stateMachine->CurrentState.Get());
}

bool Card::MayStillCount() const
{
    const CardState* state = GetCurrentState();
    return state && state->IsAtWork();
}

void Card::SetCollidersEnabled(bool enabled) const
{
    for (Collider* collider : GetObject().GetAllInChildren<Collider>(true))
        collider->SetEnabled(enabled);
}

void Card::AddToDeck() const
{
    _stateMachine->SetState<InDeckCardState>();
}

void Card::AddToDiscard() const
{
    _stateMachine->SetState<InDiscardCardState>();
}

void Card::AddToBoard() const
{
    _stateMachine->SetState<OnBoardCardState>();
}

void Card::AnimateOntoBoard(bool faceUp, float timeBeforeAnimation) const
{
    // The delay and the face are set before the switch, so that the state has them when it is
    // entered.
    auto* flight = _stateMachine->GetState<DeckToBoardCardState>();
    flight->TimeBeforeRunning = timeBeforeAnimation;
    flight->FaceUp = faceUp;
    _stateMachine->SetState(flight);
}

// A card that has no card state yet counts as still on its way. One that is in the flight state
// but has completed it does not.
bool Card::IsAnimatingOntoBoard() const
{
    const CardState* state = GetCurrentState();
    const auto* flight = dynamic_cast<const DeckToBoardCardState*>(state);
    return !state || (flight && !flight->IsComplete());
}

void Card::OnClicked() const
{
    if (CardState* state = GetCurrentState())
        state->OnClicked();
}

// The variant decides what a burst does here, while OnHitByRandomBurst goes straight to the hit
// state without asking it.
void Card::OnHitByBurst(Vector2 impact) const
{
    _cardVariants->GetVariant()->OnHitByBurst(impact);
}

void Card::OnHitByRandomBurst() const
{
    auto* hit = _stateMachine->GetState<HitByBurstCardState>();
    hit->RandomizeBurst(HammerForce);
    _stateMachine->SetState(hit);
}

void Card::OnUsedForTwoHit(TwoHitCardVariant& twoHitCard) const
{
    // The state keeps the address of the variant, which must therefore live for as long as the
    // state uses it.
    auto* flight = _stateMachine->GetState<ClearingTwoHitCardState>();
    flight->TwoHitCard = &twoHitCard;
    _stateMachine->SetState(flight);
}

void Card::Shuffle(const CardPosition& cardPosition) const
{
    // Start is taken from where the card lies now, so it has to be read before the shuffle begins
    // to move it.
    auto* way = _stateMachine->GetState<ShufflingCardState>();
    way->Start = GetCardPosition();
    way->Dest = cardPosition;
    _stateMachine->SetState(way);
}

CardPosition Card::GetCardPosition() const
{
    return {GetObject().GetPosition(), GetObject().GetRotation(), FaceUp, _cardView->GetSortingOrder()};
}

bool Card::IsShuffling() const
{
    // The card may remain in the shuffling state after its way is complete; then this is already
    // false.
    const auto* way = dynamic_cast<const ShufflingCardState*>(GetCurrentState());
    return way && !way->IsShuffleComplete();
}

void Card::OnShuffleComplete() const
{
    AddToBoard();
}
}
