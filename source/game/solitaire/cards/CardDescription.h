#pragma once

#include "Card.h"
#include "engine/core/Named.h"

namespace Solitaire
{
// The face of a card and what is special about it.
struct CardDescription
{
    Card::Suit Suit = Card::Suit::NONE;
    Card::Value Value = Card::Value::NONE;
    Card::CardVariantType Variant = Card::CardVariantType::NONE;

    bool operator==(const CardDescription&) const = default;
    bool SameSuitValue(const CardDescription& other) const { return Suit == other.Suit && Value == other.Value; }
    bool IsAdjacent(const CardDescription& other) const;
    bool IsEmpty() const; // it gets its face while playing

    FIELDS(Suit, Value, Variant)
};

// The same in the words of a level file.
struct CardType
{
    Named<Card::Value> Value;
    Named<Card::Suit> Suit;
    Named<Card::CardVariantType> Variant;

    CardType() = default;
    explicit CardType(const CardDescription& description);
    Card::Suit GetSuit() const;
    Card::Value GetValue() const;
    Card::CardVariantType GetVariant() const;
    CardDescription GetCardDescription() const { return {GetSuit(), GetValue(), GetVariant()}; }

    FIELDS(Value, Suit, Variant)
};
}
