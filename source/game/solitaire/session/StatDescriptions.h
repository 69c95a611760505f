#pragma once

namespace Solitaire
{
// What the mode counts in a level's tally.
struct StatDescriptions
{
    static constexpr const char* SCORE = "SCORE";
    static constexpr const char* SOLITAIRE_LEVELS_COMPLETED = "SOLITAIRE_LEVELS_COMPLETED";
    static constexpr const char* CARDS = "CARDS"; // the goal
};
}
