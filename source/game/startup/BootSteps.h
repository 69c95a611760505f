#pragma once

// The steps that the loading screen counts from the start to the main menu.
enum class BootStep
{
    FirstScene,
    BootSceneRequested,
    RuntimeCreated,
    RemoteConfiguration,
    CrashReporter,
    Facebook,
    Loyalty,
    Attribution,
    Store,
    TitleSceneRequested,
    TitleScene,
    WaitingForServices,
    Backend,
    MainMenuRequested
};

class BootSteps
{
public:
    static void Start(BootStep step);
};
