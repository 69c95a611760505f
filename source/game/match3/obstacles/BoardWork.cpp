/*
 * Begin puts an empty object among the exploding obstacles and End destroys it; repeated calls of
 * either change nothing.
 */
#include "BoardWork.h"

#include "engine/world/Object.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"

namespace Match3
{
void BoardWork::Begin()
{
    if (_mark)
        return;
    _mark = &Object::Create("Work");
    Board::Instance->BoardView->AddChildToExplodingObstaclesParent(*_mark);
}

void BoardWork::End()
{
    if (_mark)
        std::exchange(_mark, nullptr)->Destroy();
}
}
