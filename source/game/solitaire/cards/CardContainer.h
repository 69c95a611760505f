#pragma once

#include "Card.h"

namespace Solitaire
{
// A pile of cards, the last one on top.
class CardContainer : public Component
{
public:
    int MinOrderInLayer = 0; // of its first card

    std::vector<Ref<Card>> GetCards() const { return _cards; }
    void AddCard(Card& card);
    void InsertCard(Card& card, int index); // 0 is the bottom
    void RemoveCard(const Card& card);
    Card* PopCard();
    Card* GetTopCard() const;
    Card* GetCard(int index) const { return _cards.at(index); }
    int GetIndex(const Card& card) const; // -1: it isn't here
    int GetCount() const { return static_cast<int>(_cards.size()); }
    bool ContainsCard(const Card& card) const { return GetIndex(card) >= 0; }

private:
    std::vector<Ref<Card>> _cards;

    FIELDS(MinOrderInLayer)
    WATCH(_cards)
};

class Board : public CardContainer
{
public:
    static inline Ref<Board> Instance;
    void OnCreated() override { Instance = this; }
};

class Deck : public CardContainer
{
public:
    static inline Ref<Deck> Instance;
    void OnCreated() override { Instance = this; }
};

class Discard : public CardContainer
{
public:
    static inline Ref<Discard> Instance;
    void OnCreated() override { Instance = this; }

    // The one below shows; from an empty pile the game goes on with a draw.
    void TakeCard(const Card& card);
};
}
