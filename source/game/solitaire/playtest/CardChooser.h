#pragma once

#include "game/common/modes/PuzzleMode.h"
#include "game/solitaire/cards/Card.h"

#include <cstdint>
#include <vector>

namespace Solitaire
{
// How someone plays who thinks through the cards that lie open, and wants to see what they cover.
class CardChooser
{
public:
    static const Card* Choose(CoreKit::Skill skill); // none where only the deck helps

private:
    using Cards = std::uint64_t; // one bit for each card of the board

    std::vector<const Card*> _cards;
    std::vector<Cards> _covers; // what lies on each of them

    CardChooser();
    float ValueRun(const Card& top, Cards played) const;
    float ValueStep(std::size_t index, Cards played) const;
    int CountOpened(std::size_t index, Cards played) const;
};
}
