/*
 * Deals each column its numbers at random out of a list that shrinks with every draw.
 */
#include "BoardNumberGenerator.h"

#include "engine/core/Random.h"

#include <numeric>

REGISTER_COMPONENT(Bingo::BoardNumberGenerator)

namespace Bingo
{
void BoardNumberGenerator::OnCreated()
{
    for (int column = 0; column < _board->Width; ++column)
    {
        std::vector<int>& numbers = _availableNumbers.emplace_back(NUMBERS_PER_COLUMN);
        // Column 0 holds 1 to 15, column 2 holds 31 to 45.
        std::iota(numbers.begin(), numbers.end(), column * NUMBERS_PER_COLUMN + 1);
    }
}

int BoardNumberGenerator::GenerateNumber(int row)
{
    // The list must not be empty; a column of five squares takes five of its fifteen.
    std::vector<int>& numbers = _availableNumbers[row];
    const auto chosen = numbers.begin() + Random::Play().Integer(0, static_cast<int>(numbers.size()) - 1);
    const int number = *chosen;
    numbers.erase(chosen);
    return number;
}
}
