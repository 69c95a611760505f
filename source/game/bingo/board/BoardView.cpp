#include "BoardView.h"

REGISTER_COMPONENT(Bingo::BoardView)

namespace Bingo
{
// Squares are one unit wide and stand around their middle.
void BoardView::SetCenter(Vector2 pos)
{
    const Vector2 size{static_cast<float>(_board->Width), static_cast<float>(_board->Height)};
    GetObject().SetLocalPosition(pos - size * 0.5f + Vector2{0.5f, 0.5f});
}
}
