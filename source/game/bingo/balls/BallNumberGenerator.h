#pragma once

#include "engine/world/Component.h"

namespace Bingo
{
// The numbers that may still be drawn. A pick takes none out: who settles on a number consumes it.
class BallNumberGenerator : public Component
{
public:
    static constexpr int HIGHEST_NUMBER = 75;

    static inline Ref<BallNumberGenerator> Instance;

    float OnBoardWeight = 1;
    float OffBoardWeight = 1;

    BallNumberGenerator();

    std::vector<int> GetAvailableNumbersOnBoard() const;  // open on some card
    std::vector<int> GetAvailableNumbersOffBoard() const; // on none, or matched wherever they are
    // 0 when nothing is left to draw.
    int GenerateRandomNumber() const;
    int GenerateRandomNumberAdjusted() const;                             // by the two weights
    int GenerateNumberOnBoard(const std::vector<int>& unavailable) const; // else any number
    bool IsEmpty() const { return _availableNumbers.empty(); }

    void ConsumeNumber(int number);
    void RemoveFromPool(int number) { ConsumeNumber(number); }
    void AddToPool(int number) { _availableNumbers.push_back(number); }

    void OnCreated() override { Instance = this; }

private:
    std::vector<int> _availableNumbers;

    std::vector<int> Select(bool onBoard) const;

    FIELDS()
    WATCH(_availableNumbers, OnBoardWeight, OffBoardWeight)
};
}
