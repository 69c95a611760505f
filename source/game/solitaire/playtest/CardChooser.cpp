/*
 * Picks the next board card for an automatic player. Each choice takes a new snapshot of the
 * board: the cards, and for each one a bit mask of the cards lying on it. ValueStep and ValueRun
 * then call each other to follow runs of adjacent open cards, passing the played cards along as a
 * mask, so nothing on the board is changed while looking ahead.
 */
#include "CardChooser.h"

#include "engine/core/Random.h"
#include "engine/world/Physics.h"
#include "game/solitaire/cards/CardContainer.h"
#include "game/solitaire/cards/CardView.h"

#include <algorithm>

namespace Solitaire
{
namespace
{
using Type = Card::CardVariantType;

// Measured in played cards.
constexpr float Opened = 1.2f; // a card turns over: a new one to play, and cards below it
constexpr float Key = 3;
constexpr float Plank = 1.5f; // costs the open card, and ends the run, but has to go
// The number of bits in Cards; a card beyond that couldn't be marked in a mask and is left out.
constexpr std::size_t MostCards = 64;

bool IsPlayable(const Card& card, const Card* top)
{
    // With an empty discard pile top is null, and just bursts and master keys remain.
    return card.FaceUp && card.CardVariant != Type::WILD &&
           (card.IsBurst() || card.CardVariant == Type::MASTER_KEY || (top && card.IsAdjacent(*top)));
}
}

CardChooser::CardChooser()
{
    for (const Ref<Card>& card : Board::Instance->GetCards())
        if (_cards.size() < MostCards)
            _cards.push_back(card);
    for (const Card* card : _cards)
    {
        Cards covers = 0;
        // The card may hit itself here, but its order isn't above its own, so it never counts as
        // its own cover.
        for (const Hit& hit : Physics::Overlapping(card->GetView().GetCollider(), 1u << card->GetObject().Layer))
            if (const auto other = std::ranges::find(_cards, hit.What->GetInParents<Card>());
                other != _cards.end() && (*other)->GetView().GetSortingOrder() > card->GetView().GetSortingOrder())
                covers |= Cards(1) << (other - _cards.begin());
        // One entry for each card, in the same order: _covers[i] belongs to _cards[i].
        _covers.push_back(covers);
    }
}

const Card* CardChooser::Choose(CoreKit::Skill skill)
{
    const CardChooser chooser;
    const Card* top = Discard::Instance->GetCount() > 0 ? Discard::Instance->GetTopCard() : nullptr;
    std::vector<std::size_t> options;
    for (std::size_t index = 0; index < chooser._cards.size(); ++index)
        if (IsPlayable(*chooser._cards[index], top))
            options.push_back(index);
    if (options.empty())
        return nullptr;
    // Newcomers take any card that fits, without looking ahead.
    if (skill == CoreKit::Skill::NEWCOMER)
        return chooser._cards[Random::Looks().Pick(options)];
    return chooser
        ._cards[*std::ranges::max_element(options, {}, [&](std::size_t index) { return chooser.ValueStep(index, 0); })];
}

// A plain card that opens one other and is followed by a plain one that opens none is worth 1 +
// 1.2 + 1 = 3.2. A key adds 3 to that.
float CardChooser::ValueStep(std::size_t index, Cards played) const
{
    const Card& card = *_cards[index];
    if (card.IsBurst())
        return 0; // for when nothing else fits
    if (card.CardVariant == Type::TWO_HIT)
        return Plank;
    const bool isKey = card.CardVariant == Type::KEY || card.CardVariant == Type::MASTER_KEY;
    return 1 + Opened * static_cast<float>(CountOpened(index, played)) + (isKey ? Key : 0) +
           ValueRun(card, played | Cards(1) << index);
}

// The best that the open cards give from here on.
float CardChooser::ValueRun(const Card& top, Cards played) const
{
    // Stays 0 when nothing fits, which ends the run. The recursion ends too, since each step marks
    // one more card as played. Cards that would turn over on the way don't join the run, as FaceUp
    // is that of the real board.
    float best = 0;
    for (std::size_t index = 0; index < _cards.size(); ++index)
        if (!(played >> index & 1) && _cards[index]->FaceUp && _cards[index]->IsAdjacent(top))
            best = std::max(best, ValueStep(index, played));
    return best;
}

int CardChooser::CountOpened(std::size_t index, Cards played) const
{
    const Cards card = Cards(1) << index;
    // Counts cards that this one covers and that nothing unplayed covers besides. With covers
    // 0b110, bit 1 played and index 2, nothing is left over, so the card opens. One with covers 0
    // was free before and doesn't count.
    return static_cast<int>(std::ranges::count_if(
        _covers, [=](Cards covers) { return (covers & card) != 0 && (covers & ~(played | card)) == 0; }));
}
}
