#pragma once

#include "CardState.h"

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"

namespace Solitaire
{
class TwoHitCardVariant;
struct CardDescription;

// Lies in the deck, face down. A tap on the top one draws it.
class InDeckCardState : public CardState
{
public:
    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;
    void OnClicked() override;

private:
    float _offsetBetweenCards = 0.1f;

    FIELDS_OF(CardState, _offsetBetweenCards)
};

// Drawn: a blank card gets its face now. After two draws without a play it is one that can be played on.
class DeckToDiscardCardState : public FlyingCardState
{
public:
    static constexpr int DRAWS_BETWEEN_PLAYABLE = 2;

    void OnEnter() override;
    void OnStateUpdate() override;
    static void OnCardPlayed() { _cardDrawsSincePlayable = 0; }

private:
    static inline int _cardDrawsSincePlayable = 0; // also from level to level
    float _flySpeed = 10;
    float _offsetDownY = 0.1f;
    SoundName _sfx = "card_draw";

    CardDescription GenerateCardType() const;

    FIELDS_OF(FlyingCardState, _flySpeed, _offsetDownY, _sfx)
};

// Played from the board.
class BoardToDiscardCardState : public FlyingCardState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    float _offsetDownY = 0.1f;
    float _rotationSpeed = 360;
    SoundName _sfx = "card_play";
    Asset<Template> _landing; // what flies up where it lands

    FIELDS_OF(FlyingCardState, _offsetDownY, _rotationSpeed, _sfx, _landing)
};

// Lies on the discard pile. Only the top one is drawn, and what still flies to it.
class InDiscardCardState : public CardState
{
public:
    void OnEnter() override;
    void OnExit() override;
    void OnStateUpdate() override;

private:
    float _flySpeed = 10;

    FIELDS_OF(CardState, _flySpeed)
};

// Thrown from the discard pile at a two-hit card.
class ClearingTwoHitCardState : public FlyingCardState
{
public:
    Ref<TwoHitCardVariant> TwoHitCard;

    ClearingTwoHitCardState();
    void OnEnter() override;
    void OnStateUpdate() override;
    bool IsAtWork() const override { return true; }

private:
    float _rotationSpeed = 1440;

    FIELDS_OF(FlyingCardState, _rotationSpeed)
};
}
