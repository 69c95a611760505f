/*
 * Checks level files and bounds their numbers. At start a check for the Solitaire levels is
 * registered, which reads a file and reports the first mistake that FindMistake names. Repair is
 * separate: the game mode calls it on the loaded level before anything is dealt.
 */
#include "LevelConfigFile.h"

#include "engine/testing/ContentCheck.h"
#include "game/common/utilities/EnumExtensions.h"

namespace Solitaire
{
namespace
{
template <class T>
bool IsKnown(const std::string& name)
{
    // An empty name is valid, since a level may leave parts of a card open.
    return name.empty() || EnumExtensions::TryParseEnum<T>(name, true);
}

constexpr int LargestDeck = 500;
constexpr int HighestOrder = 10000;

// What would leave the player before a level that can't be played or won.
std::string FindMistake(const LevelConfigFile& level)
{
    if (level.DeckSize < 1)
        return "its deck is empty";
    if (level.DeckSize > LargestDeck)
        return fmt::format("its deck has more than {} cards", LargestDeck);
    if (level.BoardCards.empty())
        return "its board is empty";
    for (const BoardCard& card : level.BoardCards)
    {
        const CardType& type = card.CardType;
        if (!IsKnown<Card::Suit>(type.Suit) || !IsKnown<Card::Value>(type.Value) ||
            !IsKnown<Card::CardVariantType>(type.Variant))
            return fmt::format("there is no card {} {} {}", type.Value, type.Suit, type.Variant);
        // HasAvailableMoves doesn't count a wild card as a move either, and a win needs an empty
        // board.
        if (type.GetVariant() == Card::CardVariantType::WILD)
            return "a wild card can never leave the board";
    }
    return "";
}

AT_START(ContentCheck::Add("levels/Solitaire/*",
                           [](const std::string&, std::string_view text, Json::Problems& problems)
                           {
                               LevelConfigFile level;
                               Json::Read(text, level, &problems);
                               if (const std::string mistake = FindMistake(level); !mistake.empty())
                                   problems.push_back({1, mistake});
                           }));
}

void LevelConfigFile::Repair()
{
    // Bounded from above only: 9000 becomes 500, while zero or less stays and deals no deck.
    DeckSize = std::min(DeckSize, LargestDeck);
    for (BoardCard& card : BoardCards)
        card.SortingOrder = std::clamp(card.SortingOrder, -HighestOrder, HighestOrder);
}
}
