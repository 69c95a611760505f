#pragma once

#include "game/common/states/StateMachine.h"
#include "game/levelframe/StillCounts.h"

namespace Solitaire
{
class CardState;
class CardVariants;
class CardView;
class TwoHitCardVariant;
struct CardDescription;
struct CardPosition;

// One card. Its state says where it lies or flies, its variant what a tap or a burst does to it.
class Card : public Component, public Common::StillCounts
{
public:
    enum class Suit
    {
        NONE,
        HEARTS,
        DIAMONDS,
        SPADES,
        CLUBS,
        COUNT
    };
    enum class Value
    {
        NONE = 1,
        TWO,
        THREE,
        FOUR,
        FIVE,
        SIX,
        SEVEN,
        EIGHT,
        NINE,
        TEN,
        JACK,
        QUEEN,
        KING,
        ACE, // the high card, and a neighbour of the two
        NORMAL_COUNT
    };
    enum class CardVariantType
    {
        NONE,
        BURST_RADIAL,
        BURST_VERTICAL,
        BURST_HORIZONTAL,
        LOCK,
        KEY,
        TWO_HIT,
        MASTER_LOCK,
        MASTER_KEY,
        WILD
    };

    static inline int NextCardIndex = 0; // since the game was started

    Suit CardSuit = Suit::NONE;
    Value CardValue = Value::NONE;
    CardVariantType CardVariant = CardVariantType::NONE;
    bool FaceUp = false;

    CardDescription GetCardDescription() const;
    void SetCardDescription(const CardDescription& description); // the behaviour stays
    void SetCardVariant(CardVariantType variant);
    bool IsBurst() const;
    bool IsAdjacent(const Card& other) const; // anything fits on a wild card

    CardView& GetView() const;
    CardVariants& GetVariants() const;
    Common::StateMachine& GetStateMachine() const { return *_stateMachine; }
    CardState* GetCurrentState() const;
    bool MayStillCount() const override; // something is to come of it
    template <class T>
    bool IsIn() const
    {
        return dynamic_cast<const T*>(_stateMachine->CurrentState.Get());
    }
    void SetCollidersEnabled(bool enabled) const;

    void AddToDeck() const;
    void AddToDiscard() const;
    void AddToBoard() const;
    void AnimateOntoBoard(bool faceUp, float timeBeforeAnimation) const;
    bool IsAnimatingOntoBoard() const;

    void OnClicked() const;
    void OnHitByBurst(Vector2 impact) const;
    void OnHitByRandomBurst() const;
    void OnUsedForTwoHit(TwoHitCardVariant& twoHitCard) const;

    void Shuffle(const CardPosition& cardPosition) const;
    CardPosition GetCardPosition() const;
    bool IsShuffling() const;
    void OnShuffleComplete() const;

    void OnCreated() override;

private:
    Ref<Common::StateMachine> _stateMachine;
    Ref<CardView> _cardView;
    Ref<CardVariants> _cardVariants;
    int _cardIndex = 0;

    FIELDS(_stateMachine, _cardView, _cardVariants, CardSuit, CardValue, CardVariant, FaceUp)
    WATCH(_cardIndex)
};
NAMES(Card::Suit, NONE, HEARTS, DIAMONDS, SPADES, CLUBS)
NAMES(Card::Value, NONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, JACK, QUEEN, KING, ACE)
NAMES(Card::CardVariantType, NONE, BURST_RADIAL, BURST_VERTICAL, BURST_HORIZONTAL, LOCK, KEY, TWO_HIT, MASTER_LOCK,
      MASTER_KEY, WILD)

// A place on the board, and how a card lies there.
struct CardPosition
{
    Vector2 Position;
    float Rotation = 0;
    bool FaceUp = false;
    int OrderInLayer = 0;
};
}
