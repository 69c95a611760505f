/*
 * Gives each step after the last move its manager, found among the parents, and turns a press
 * during an update into a call of OnMouseClick.
 */
#include "EndGameState.h"

#include "EndGameManager.h"

#include "engine/interface/Input.h"

#include <algorithm>

namespace Match3
{
void EndGameState::OnCreated()
{
    _endGameManager = GetInParents<EndGameManager>();
    LevelEndState::OnCreated();
}

void EndGameState::OnStateUpdate()
{
    if (WasTapped())
        OnMouseClick();
}

bool EndGameState::WasTapped()
{
    return Input::WentDown();
}

// At least one item is assumed, so a count of 0 can't divide by zero. Usually 1 second, 40 items
// within 10 seconds come every 0.25.
float EndGameState::GetPace(float usual, float whole, int count)
{
    return std::min(usual, whole / static_cast<float>(std::max(count, 1)));
}
}
