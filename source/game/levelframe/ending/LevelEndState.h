#pragma once

#include "engine/world/Template.h"
#include "game/common/states/StateMachine.h"

namespace CoreKit
{
class GameModeInterface;
}

namespace Common
{
class EndGameAnimation;

// One step between the last move of a level and the way out of it. Each mode has its own chain of them; what the chains
// do alike stands in this folder.
class LevelEndState : public State
{
public:
    void OnExit() override {}
    void OnStateUpdate() override {}

    void OnCreated() override;

protected:
    static CoreKit::GameModeInterface& GetMode(); // the one whose level ends
    static void PlayLevelMusic();
    // Silences the music for the banner that it makes.
    static EndGameAnimation* CreateBanner(const Asset<Template>& prefab);

    template <class Owner, class Base>
    static Action<> To(Owner* owner, void (Base::*operation)())
    {
        Action<> action;
        action.Add(owner, operation);
        return action;
    }

    FIELDS()
};
}
