/*
 * Waits for the window's focus, asks for the notification permission if it is missing, and then
 * loads the boot scene. OnStarted begins the routine that takes these steps in order, and it
 * reaches LoadFirstGameScene whether the player agrees or not. The loading screen is told of the
 * steps along the way.
 */
#include "AttHandler.h"

#include "BootSteps.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/common/scenes/SceneList.h"
#include "services/Notifications.h"

REGISTER_COMPONENT(AttHandler)

namespace
{
constexpr double FocusTimeoutSeconds = 5;
constexpr double PauseBeforeQuestion = 0.125; // a question in the first moment gets lost behind the opening window
constexpr int BootSceneIndex = 1;
// Used in the log line only; the request itself takes no name.
const std::string NotificationPermission = "android.permission.POST_NOTIFICATIONS";
}

void AttHandler::OnStarted()
{
    BootSteps::Start(BootStep::FirstScene);
    StartRoutine(RunDelayedAttProcess());
}

Routine AttHandler::RunDelayedAttProcess()
{
    const double start = Clock::GetRealTime();
    // Gives up after FocusTimeoutSeconds, so a window that never gets the focus cannot hold up the
    // start.
    while (!World::HasFocus() && Clock::GetRealTime() - start < FocusTimeoutSeconds)
        co_await NextFrame{};
    co_await NextFrame{};
    co_await RealSeconds{PauseBeforeQuestion};
    if (!Notifications::IsPermitted())
    {
        const Verdict answer = co_await Notifications::RequestPermission();
        Log::Info("{} {}", NotificationPermission,
                  answer ? "PermissionCallbacks_PermissionGranted" : "PermissionCallbacks_PermissionDenied");
    }
    LoadFirstGameScene();
}

void AttHandler::LoadFirstGameScene()
{
    // Sets the flag and reads its old value in one go, so a second call returns before it can load
    // the scene again.
    if (std::exchange(m_FirstSceneLoadStarted, true))
        return;
    BootSteps::Start(BootStep::BootSceneRequested);
    World::LoadScene(Common::SceneList::GetName(BootSceneIndex), SceneMode::Single);
    Log::Info("ATT Done, Loading initial scene...");
}
