/*
 * Gives playtests words to ask what the player owns, and to read and set entries of a level's
 * tally. The words are registered at the start, but look for the player or the tally each time
 * they are used, so they may be registered before either exists. Whatever is missing or unknown is
 * thrown as a Playtest::Failure.
 */
#include "InGameStats.h"
#include "ProgressionHandler.h"

#include "engine/testing/Playtest.h"

#include <charconv>

namespace Common
{
namespace
{
ProgressionHandler& Player()
{
    if (!ProgressionHandler::Exists())
        throw Playtest::Failure("there is no player yet");
    return *ProgressionHandler::Instance();
}

StatsCache& GetTold()
{
    if (!InGameStats::Instance)
        throw Playtest::Failure("there is no tally yet");
    return InGameStats::Instance->StatsCache;
}

std::string CountOwned(const Playtest::Words& words)
{
    if (words[0] == "coins")
        return std::to_string(Player().GetNumCoins());
    if (words[0] == "stars")
        return std::to_string(Player().GetNumStars());
    if (words[0] == "lives")
        return std::to_string(Player().GetNumLives());
    throw Playtest::Failure("the player owns coins, stars and lives, no " + words[0]);
}

// Numbers are kept as numbers, as the game writes them.
void SetStat(const Playtest::Words& words)
{
    const std::string& value = words[1];
    int number = 0;
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    // The whole text has to be a number that fits an int: "12" is kept as 12, while "12a" and
    // "1.5" stay text, since from_chars stops before their end.
    if (error == std::errc{} && end == value.data() + value.size())
        GetTold().Set(words[0], number);
    else
        GetTold().Set(words[0], value);
}

AT_START(Playtest::AddExpression("player", "coins|stars|lives", &CountOwned) &&
         Playtest::AddExpression("stat", "KEY",
                                 [](const Playtest::Words& words)
                                 { return GetTold().Has(words[0]) ? GetTold().GetText(words[0]) : "NONE"; }) &&
         Playtest::AddCommand("set stat", "KEY VALUE", &SetStat));
}
}
