/*
 * Lets a mode derive from its state whether powerups may be used, and passes questions about the
 * one in hand to InGamePowerups. The state type needs the values NONE and PLAYING.
 */
#pragma once

#include "game/levelkit/TableMode.h"
#include "game/levelkit/powerups/InGamePowerups.h"

// A mode that says by a state how far its level is.
template <class State>
class StatefulMode : public TableMode
{
public:
    using GameState = State;

    GameState CurrentGameState = GameState::NONE;

    virtual bool IsOver() const = 0;

    bool MayUsePowerups() const override
    {
        // A pause is not kept in the state, which stays PLAYING under an open menu, so it has to
        // be asked for separately.
        return CurrentGameState == GameState::PLAYING && !IsPaused() && !InGamePowerups::IsAnyInUse();
    }
    int GetPowerupInHand() const override { return InGamePowerups::GetNumberInHand(); }
    void PutPowerupBack() override { InGamePowerups::Instance->PutBack(); }

protected:
    // A continue.
    void PlayOn()
    {
        CurrentGameState = GameState::PLAYING;
        OpenControls();
    }

    FIELDS_OF(TableMode)
};
