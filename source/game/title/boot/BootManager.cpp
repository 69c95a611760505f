/*
 * Leads from the title to the first scene through a chain of routines: the terms or a short pause,
 * then Facebook, Apple, the events and the cloud service in turn, each waited for up to a limit. A
 * service that is late is passed over. The chain ends by clearing _startedLoading, which Update
 * looks at each frame; it requests the scene once the version is allowed and a LoadingManager
 * exists.
 */
#include "BootManager.h"

#include "VelmoraTosHandler.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/startup/BootSteps.h"
#include "game/startup/ForcedUpdateChecker.h"
#include "game/account/AppleHandler.h"
#include "game/account/FacebookHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/events/manager/EventManager.h"
#include "game/title/account/ZQTAccountDeletionDialogController.h"

REGISTER_COMPONENT(BootManager)

namespace
{
constexpr float TitlePause = 2; // seconds in which the title is admired
constexpr float LongestWait = 10;
constexpr float LongestBackendWait = 20;

// The condition is tested before each wait, so one that already holds costs no frame. The limit is
// measured in summed frame times.
Routine WaitUntil(std::function<bool()> holds, float limit)
{
    for (float waited = 0; waited < limit && !holds(); waited += Clock::GetFrameTime())
        co_await NextFrame{};
}
}

void BootManager::OnCreated()
{
    _startedLoading = true;
    _tosButtonPressed = false;
    ZQTAccountDeletionDialogController::FinishDeletion();
}

void BootManager::OnStarted()
{
    BootSteps::Start(BootStep::TitleScene);
    // If the checkpoint returns true, the chain waits for OnButtonPress_Load; otherwise, or
    // without a handler, it starts by itself after the pause.
    if (!_TOSHandler || !_TOSHandler->RunTOSCheckpoint())
        StartRoutine(DelayLoad());
}

Routine BootManager::DelayLoad()
{
    co_await Seconds{TitlePause};
    StartRoutine(WaitForNonTasks());
}

void BootManager::OnButtonPress_Load()
{
    // The exchange sets the flag and returns its old value, so a second press starts no second
    // chain.
    if (!std::exchange(_tosButtonPressed, true))
        StartRoutine(WaitForNonTasks());
}

Routine BootManager::WaitForNonTasks()
{
    BootSteps::Start(BootStep::WaitingForServices);
    const std::function<bool()> facebookStarted = &FacebookHandler::IsInitialized;
    co_await WaitUntil(facebookStarted, LongestWait);
    if (!FacebookHandler::IsInitialized())
        Log::Warning("Facebook did not start in time");

    if (AppleHandler::Instance)
    {
        AppleHandler::Instance->Initialize();
        // The instance is looked up again at each test, because it may disappear during the wait;
        // that ends the wait as well.
        const std::function<bool()> appleEnded = []
        { return !AppleHandler::Instance || !AppleHandler::Instance->IsAuthenticating(); };
        co_await WaitUntil(appleEnded, LongestWait);
    }
    if (Common::EventManager::Instance)
    {
        const std::function<bool()> eventsReady = []
        { return !Common::EventManager::Instance || Common::EventManager::Instance->IsInitialized(); };
        co_await WaitUntil(eventsReady, LongestWait);
    }
    Initialize();
}

Task<> BootManager::Initialize()
{
    BootSteps::Start(BootStep::Backend);
    if (Common::CloudServiceHandler::Instance)
    {
        const Task<> start = Common::CloudServiceHandler::Instance->Initialize();
        // A fixed point in real time: a start at second 5 is waited for until second 25 at the
        // latest.
        const double latest = Clock::GetRealTime() + LongestBackendWait;
        const Until isOver{[start, latest] { return start.IsDone() || Clock::GetRealTime() >= latest; }};
        co_await isOver;
        if (!start.IsDone() || start.HasFailed())
            Log::Warning("The game's server could not be reached, going on offline");
    }
    // Reached after success, failure or timeout, and without a cloud service too, so the menu is
    // never held back by the backend alone.
    _startedLoading = false;
}

void BootManager::Update()
{
    // A version that is not allowed or a missing LoadingManager just postpones the scene, as both
    // are asked again in the next frame.
    if (_startedLoading || !ForcedUpdateChecker::IsVersionAllowed() || !Common::LoadingManager::Instance)
        return;
    // Set again before the request, so that later frames do not ask for the scene a second time.
    _startedLoading = true;
    BootSteps::Start(BootStep::MainMenuRequested);
    const std::string scene = NameOf(_firstActiveScene);
    Common::LoadingManager::Instance->LoadScene(scene, SceneMode::Single, scene);
}
