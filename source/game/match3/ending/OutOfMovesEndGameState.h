#pragma once

#include "EndGameState.h"
#include "engine/world/Template.h"

namespace Match3
{
// The banner of a level that is about to be lost.
class OutOfMovesEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override {}
    void OnMoMoreMovesDone();

private:
    Asset<Template> _endGameAniamtions;

    FIELDS(_endGameAniamtions)
};
}
