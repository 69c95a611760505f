#pragma once

#include "game/levelkit/TableMode.h"
#include "game/levelkit/powerups/InGamePowerups.h"

#include <utility>

// A mode that says by a state how far its level is. The state is PAUSE while a menu or shop is open.
template <class State>
class PausableMode : public TableMode
{
public:
    using GameState = State;

    GameState CurrentGameState = GameState::NONE;

    // The first pause keeps the state, the last one to end gives it back.
    void PauseGame()
    {
        if (IsOver() || _pauses++ > 0)
            return;
        _previousGameState = std::exchange(CurrentGameState, GameState::PAUSE);
    }
    void ResumeGame()
    {
        if (_pauses == 0 || --_pauses > 0)
            return;
        CurrentGameState = std::exchange(_previousGameState, GameState::NONE);
    }
    bool IsPaused() const { return CurrentGameState == GameState::PAUSE; }
    virtual bool IsOver() const = 0;

    bool MayUsePowerups() const override
    {
        return CurrentGameState == GameState::PLAYING && !InGamePowerups::IsAnyInUse();
    }

protected:
    GameState _previousGameState = GameState::NONE;

    // A continue.
    void PlayOn()
    {
        CurrentGameState = GameState::PLAYING;
        OpenControls();
    }

    // What closes after the end brings no play back.
    void EnterEnd(GameState end)
    {
        _pauses = 0;
        CurrentGameState = end;
    }

    FIELDS_OF(TableMode)

private:
    int _pauses = 0;
};
