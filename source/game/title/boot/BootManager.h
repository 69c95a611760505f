#pragma once

#include "engine/world/Task.h"
#include "game/common/scenes/ScenesInBuild.h"

class VelmoraTosHandler;

// The title scene: terms first, then the services that the menu builds on, then the menu. Each wait has an end.
class BootManager : public Component
{
public:
    Routine DelayLoad();
    Routine WaitForNonTasks();
    Task<> Initialize();
    void OnButtonPress_Load(); // the terms' accept button

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    ScenesInBuild _firstActiveScene = ScenesInBuild::MainMenuScene;
    Ref<VelmoraTosHandler> _TOSHandler;
    bool _startedLoading = true; // holds the menu back
    bool _tosButtonPressed = false;

    FIELDS(_firstActiveScene, _TOSHandler)
    WATCH(_startedLoading, _tosButtonPressed)
    OPERATIONS(OnButtonPress_Load)
};
