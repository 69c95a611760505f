#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// The first scene: asks whether notifications may be shown, then goes on whatever the answer is.
class AttHandler : public Component
{
public:
    static bool IsTrackingAllowed() { return true; }
    void LoadFirstGameScene(); // once

    void OnStarted() override;

private:
    bool m_FirstSceneLoadStarted = false;

    Routine RunDelayedAttProcess();
    WATCH(m_FirstSceneLoadStarted)
};
