/*
 * Keeps a tally of how often each of the 52 faces was used and picks new faces from the rare end
 * of it. The Generate methods start with a low limit and raise it until some face qualifies, then
 * choose among those at random. Picking does not change the tally; only OnCardUsed does, so a
 * caller has to report a face for it to count. OnCreated must have run first, since the picks need
 * a filled list.
 */
#include "AllUsedCards.h"

#include "CardContainer.h"
#include "engine/core/Random.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::AllUsedCards)

namespace Solitaire
{
void AllUsedCards::OnCreated()
{
    Instance = this;
    GenerateAllCardTypes();
}

void AllUsedCards::GenerateAllCardTypes()
{
    // COUNT is left out and ACE is included: 4 suits times 13 values make 52, and neither NONE
    // gets in.
    for (int suit = static_cast<int>(Card::Suit::HEARTS); suit < static_cast<int>(Card::Suit::COUNT); ++suit)
        for (int value = static_cast<int>(Card::Value::TWO); value <= static_cast<int>(Card::Value::ACE); ++value)
            _cardCounts.push_back({{static_cast<Card::Suit>(suit), static_cast<Card::Value>(value)}});
}

void AllUsedCards::OnCardUsed(const CardDescription& cardType)
{
    // The comparison adds 1 to the matching entry and 0 to the others.
    for (CardCount& entry : _cardCounts)
        entry.Count += entry.Kind.SameSuitValue(cardType);
}

bool AllUsedCards::IsCardCurrentlyVisible(const CardDescription& cardType)
{
    const auto isSame = [&](const Ref<Card>& card) { return card->GetCardDescription().SameSuitValue(cardType); };
    // Board cards count even face down, but of the discard pile only the top one does. The count
    // is tested first because GetTopCard logs an error on an empty pile.
    return std::ranges::any_of(Board::Instance->GetCards(), isSame) ||
           (Discard::Instance->GetCount() > 0 && isSame(Discard::Instance->GetTopCard()));
}

bool AllUsedCards::IsCardUseable(const CardDescription& card)
{
    return std::ranges::any_of(Board::Instance->GetCards(), [&](const Ref<Card>& other)
                               { return other->FaceUp && other->GetCardDescription().IsAdjacent(card); });
}

std::vector<CardDescription> AllUsedCards::GetCardsOfCount(int count) const
{
    std::vector<CardDescription> kinds;
    // The limit includes rarer faces: a count of 2 also admits those used 0 or 1 times.
    for (const CardCount& entry : _cardCounts)
        if (entry.Count <= count && !IsCardCurrentlyVisible(entry.Kind))
            kinds.push_back(entry.Kind);
    return kinds;
}

std::vector<CardDescription> AllUsedCards::GetUseableCards(int cardCount) const
{
    std::vector<CardDescription> kinds = GetCardsOfCount(cardCount);
    std::erase_if(kinds, [](const CardDescription& kind) { return !IsCardUseable(kind); });
    return kinds;
}

int AllUsedCards::GetHighestCount() const
{
    return std::ranges::max_element(_cardCounts, {}, &CardCount::Count)->Count;
}

CardDescription AllUsedCards::GenerateRandomCard(int cardCount) const
{
    const int highest = GetHighestCount();
    // From 0 with a highest count of 3, the limits 0, 1, 2 and 3 are tried. At 3 the tally
    // excludes nothing, so only visibility can leave the list empty.
    for (int count = cardCount; count <= highest; ++count)
        if (const std::vector<CardDescription> kinds = GetCardsOfCount(count); !kinds.empty())
            return Random::Play().Pick(kinds);

    // All 52 can be seen: one of the rarest comes again.
    const int lowest = std::ranges::min_element(_cardCounts, {}, &CardCount::Count)->Count;
    std::vector<CardDescription> rarest;
    for (const CardCount& entry : _cardCounts)
        if (entry.Count == lowest)
            rarest.push_back(entry.Kind);
    return Random::Play().Pick(rarest);
}

CardDescription AllUsedCards::GenerateUseableCard(int cardCount) const
{
    // If no face up to MAX_COUNT fits an open card, any random one is taken, and the search for it
    // starts again from 0.
    for (int count = cardCount; count <= MAX_COUNT; ++count)
        if (const std::vector<CardDescription> kinds = GetUseableCards(count); !kinds.empty())
            return Random::Play().Pick(kinds);
    return GenerateRandomCard(0);
}
}
