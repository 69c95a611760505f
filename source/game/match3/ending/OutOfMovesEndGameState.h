#pragma once

#include "EndGameState.h"

namespace Match3
{
// The banner of a level that is about to be lost.
class OutOfMovesEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnMouseClick() override;
    void OnMoMoreMovesDone();

private:
    Asset<Template> _endGameAniamtions;
    Ref<Common::EndGameAnimation> _banner;

    FIELDS(_endGameAniamtions)
};
}
