#pragma once

#include "game/levelframe/ending/LevelEndState.h"

namespace Match3
{
class EndGameManager;

// One step between the last move and the way out of the level.
class EndGameState : public Common::LevelEndState
{
public:
    void OnStateUpdate() override; // passes on taps
    virtual void OnMouseClick() {}

    void OnCreated() override;

protected:
    Ref<EndGameManager> _endGameManager; // on the root of the state's object

    static bool WasTapped();
    // The time between two of so many, when all of them may take no longer than the whole.
    static float GetPace(float usual, float whole, int count);

    FIELDS()
};
}
