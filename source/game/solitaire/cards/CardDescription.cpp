/*
 * Compares card faces and turns their parts into names and back. CardType holds the names, and its
 * getters read them through one shared helper.
 */
#include "CardDescription.h"

#include "engine/core/Log.h"
#include "game/common/utilities/EnumExtensions.h"

namespace Solitaire
{
namespace
{
// An empty name gives NONE silently; an unknown one gives NONE too, but is logged.
template <class T>
T Read(const std::string& name, const char* what)
{
    if (name.empty())
        return T::NONE;
    if (const auto member = EnumExtensions::TryParseEnum<T>(name, true))
        return *member;
    Log::Error("Error parsing {}: {}", what, name);
    return T::NONE;
}
}

bool CardDescription::IsAdjacent(const CardDescription& other) const
{
    using enum Card::Value;
    // King and ace are 13 and 14, so 1 apart. Ace and two are 14 and 2, so 12 apart, and need the
    // extra test.
    const int distance = std::abs(static_cast<int>(Value) - static_cast<int>(other.Value));
    return distance == 1 || (Value == ACE && other.Value == TWO) || (Value == TWO && other.Value == ACE);
}

bool CardDescription::IsEmpty() const
{
    using Type = Card::CardVariantType;
    // These variants count as filled even without a suit or value.
    if (Variant == Type::BURST_RADIAL || Variant == Type::BURST_VERTICAL || Variant == Type::BURST_HORIZONTAL ||
        Variant == Type::MASTER_KEY)
        return false;
    return Suit == Card::Suit::NONE || Value == Card::Value::NONE;
}

CardType::CardType(const CardDescription& description)
    : Value(NameOf(description.Value)), Suit(NameOf(description.Suit)), Variant(NameOf(description.Variant))
{
}

Card::Suit CardType::GetSuit() const
{
    return Read<Card::Suit>(Suit, "suit");
}

Card::Value CardType::GetValue() const
{
    return Read<Card::Value>(Value, "value");
}

Card::CardVariantType CardType::GetVariant() const
{
    return Read<Card::CardVariantType>(Variant, "variant");
}
}
