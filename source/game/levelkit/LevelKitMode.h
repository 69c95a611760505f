#pragma once

#include "game/common/modes/GameModeInterface.h"

class EndGameManager;

// What the modes on the level kit do alike.
class LevelKitMode : public CoreKit::GameModeInterface
{
public:
    Routine ShutdownAndUnload() override;
    void ReloadGame() override;

    void SkipFanfare();
    void OnEndGameComplete() { RequestQuitToMenu(); }

protected:
    Ref<EndGameManager> _endGameManager; // once the level is over

    template <class Mode>
    Action<> To(void (Mode::*operation)())
    {
        Action<> action;
        action.Add(static_cast<Mode*>(this), operation);
        return action;
    }
};
