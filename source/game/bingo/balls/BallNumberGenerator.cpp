/*
 * Holds the numbers from 1 to 75 that can still be drawn, and picks from them at random. The
 * picking methods are const and leave the pool as it was, so two picks in a row may give the same
 * number until ConsumeNumber takes it out. Which numbers are on a board is asked of BoardManager
 * afresh at each call.
 */
#include "BallNumberGenerator.h"

#include "engine/core/Random.h"
#include "game/bingo/board/BoardManager.h"

#include <algorithm>
#include <numeric>

REGISTER_COMPONENT(Bingo::BallNumberGenerator)

namespace Bingo
{
BallNumberGenerator::BallNumberGenerator() : _availableNumbers(HIGHEST_NUMBER)
{
    std::iota(_availableNumbers.begin(), _availableNumbers.end(), 1);
}

std::vector<int> BallNumberGenerator::Select(bool onBoard) const
{
    std::vector<int> selected;
    std::ranges::copy_if(_availableNumbers, std::back_inserter(selected),
                         [onBoard](int number)
                         { return BoardManager::Instance->HasBoardWithNumber(number) == onBoard; });
    return selected;
}

std::vector<int> BallNumberGenerator::GetAvailableNumbersOnBoard() const
{
    return Select(true);
}

std::vector<int> BallNumberGenerator::GetAvailableNumbersOffBoard() const
{
    return Select(false);
}

int BallNumberGenerator::GenerateRandomNumber() const
{
    return IsEmpty() ? 0 : Random::Play().Pick(_availableNumbers);
}

int BallNumberGenerator::GenerateRandomNumberAdjusted() const
{
    const std::vector<int> on = GetAvailableNumbersOnBoard();
    const std::vector<int> off = GetAvailableNumbersOffBoard();
    // One group alone leaves nothing to weigh. If both are empty, the plain pick returns 0.
    if (on.empty() || off.empty())
        return GenerateRandomNumber();
    // A group weighs its size times its weight: 20 numbers on boards at weight 2 and 40 off at
    // weight 1 both come to 40, so each group is chosen half the time.
    const float onWeight = OnBoardWeight * static_cast<float>(on.size());
    const float offWeight = OffBoardWeight * static_cast<float>(off.size());
    return Random::Play().Pick(Random::Play().Real(0, onWeight + offWeight) < onWeight ? on : off);
}

int BallNumberGenerator::GenerateNumberOnBoard(const std::vector<int>& unavailable) const
{
    std::vector<int> numbers = GetAvailableNumbersOnBoard();
    std::erase_if(numbers, [&](int number) { return std::ranges::find(unavailable, number) != unavailable.end(); });
    // The fallback draws from the whole pool, so it may return a number listed as unavailable.
    return numbers.empty() ? GenerateRandomNumber() : Random::Play().Pick(numbers);
}

void BallNumberGenerator::ConsumeNumber(int number)
{
    // A number that is no longer in the pool is passed over.
    if (const auto found = std::ranges::find(_availableNumbers, number); found != _availableNumbers.end())
        _availableNumbers.erase(found);
}
}
