#pragma once

#include "Board.h"

namespace Bingo
{
// Gives the squares of one card their numbers: each column has its own fifteen, none comes twice.
class BoardNumberGenerator : public Component
{
public:
    static constexpr int NUMBERS_PER_COLUMN = 15;

    int GenerateNumber(int row); // the column's index
    static int GetColumnIndex(int number) { return (number - 1) / NUMBERS_PER_COLUMN; }

    void OnCreated() override;

private:
    Ref<Board> _board;
    std::vector<std::vector<int>> _availableNumbers; // by column

    FIELDS(_board)
};
}
