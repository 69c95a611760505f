/*
 * Keeps cards in an ordered list whose end is the top, and lets the discard pile give up a card.
 * Taking a card out of the list does not change its parent object.
 */
#include "CardContainer.h"

#include "CardView.h"
#include "engine/core/Log.h"

#include <algorithm>

REGISTER_COMPONENT(Solitaire::Board)
REGISTER_COMPONENT(Solitaire::Deck)
REGISTER_COMPONENT(Solitaire::Discard)

namespace Solitaire
{
void CardContainer::AddCard(Card& card)
{
    _cards.emplace_back(&card);
    card.GetObject().SetParent(&GetObject());
}

void CardContainer::InsertCard(Card& card, int index)
{
    // Unlike AddCard, this leaves the card's parent alone. The index may be at most the number of
    // cards, which puts it on top.
    _cards.insert(_cards.begin() + index, Ref<Card>(&card));
}

void CardContainer::RemoveCard(const Card& card)
{
    std::erase_if(_cards, [&](const Ref<Card>& other) { return other.Get() == &card; });
}

Card* CardContainer::PopCard()
{
    if (_cards.empty())
    {
        Log::Error("No cards remaining");
        return nullptr;
    }
    Card* top = _cards.back();
    _cards.pop_back();
    return top;
}

Card* CardContainer::GetTopCard() const
{
    if (!_cards.empty())
        return _cards.back();
    Log::Error("No cards in dicard pile");
    return nullptr;
}

int CardContainer::GetIndex(const Card& card) const
{
    const auto found = std::ranges::find_if(_cards, [&](const Ref<Card>& other) { return other.Get() == &card; });
    return found == _cards.end() ? -1 : static_cast<int>(found - _cards.begin());
}

void Discard::TakeCard(const Card& card)
{
    // A card from elsewhere changes nothing, and above all draws nothing.
    if (!ContainsCard(card))
        return;
    // The card has to go first, so that GetTopCard finds the one below.
    RemoveCard(card);
    if (GetCount() > 0)
        GetTopCard()->GetView().SetVisible(true);
    else if (Deck::Instance->GetCount() > 0)
        Deck::Instance->GetTopCard()->OnClicked();
}
}
