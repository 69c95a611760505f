#pragma once

#include "Board.h"

#include "engine/core/Vector.h"

namespace Bingo
{
// Where a card lies, and whether it is the one on the table.
class BoardView : public Component
{
public:
    enum class Direction
    {
        NONE,
        LEFT,
        RIGHT
    };

    void SetCenter(Vector2 pos);
    void Show(Direction = Direction::NONE) { GetObject().SetActive(true); }
    void Hide(Direction = Direction::NONE) { GetObject().SetActive(false); }
    Bingo::Board& GetBoard() const { return *_board; }

private:
    Ref<Bingo::Board> _board;

    FIELDS(_board)
};
}
