#pragma once

#include "CardDescription.h"

namespace Solitaire
{
// Chooses the faces of blank cards: each as seldom as possible, and none that can be seen already.
class AllUsedCards : public Component
{
public:
    static constexpr int MAX_COUNT = 10;

    static inline Ref<AllUsedCards> Instance;

    void OnCardUsed(const CardDescription& cardType); // the variant doesn't matter
    CardDescription GenerateRandomCard(int cardCount = 0) const;
    CardDescription GenerateUseableCard(int cardCount = 0) const; // one that can go on, if there is any
    static bool IsCardCurrentlyVisible(const CardDescription& cardType);
    static bool IsCardUseable(const CardDescription& card); // some open card on the board fits on it

    void OnCreated() override;

private:
    struct CardCount
    {
        CardDescription Kind;
        int Count = 0;
    };
    std::vector<CardCount> _cardCounts; // of all 52

    void GenerateAllCardTypes();
    std::vector<CardDescription> GetCardsOfCount(int count) const;
    std::vector<CardDescription> GetUseableCards(int cardCount) const;
    int GetHighestCount() const;

    FIELDS()
};
}
