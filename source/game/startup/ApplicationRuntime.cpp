/*
 * Boots the game up to its title scene. OnCreated starts a routine that waits, frame by frame,
 * until StartCoreServices has finished, whether or not the services are available. It then goes
 * through the remaining steps in order: forced update check, crash reporter, the other services,
 * age gate, session and notifications. The title scene is requested only when the version is
 * allowed and no update lock holds it. The flags on this object are how the parts that run side by
 * side signal each other.
 */
#include "ApplicationRuntime.h"

#include "BootSteps.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/agegate/UserAgeGateSystem.h"
#include "game/agegate/UserAgeGate_GamecoreInterface.h"
#include "ForcedUpdateChecker.h"
#include "game/startup/platform/AppsFlyerHandler.h"
#include "game/account/FacebookHandler.h"
#include "game/startup/platform/FirebaseSdkHandler.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/loyalty/BrevantaHandler.h"
#include "services/CoreServices.h"
#include "services/Notifications.h"

REGISTER_COMPONENT(ApplicationRuntime)

namespace
{
constexpr double LongestWait = 15; // for any one service; its own limit ends earlier
}

void ApplicationRuntime::OnCreated()
{
    // The object has to outlive the change to the title scene.
    GetObject().MakePersistent();
    // Stays false until the old notifications have been cancelled near the end of the boot, so
    // that none set up earlier is lost with them.
    NotificationsCanBeUsed = false;
    BootSteps::Start(BootStep::RuntimeCreated);
    Log::Info("Booting");
    StartRoutine(FinalInitializations());
}

void ApplicationRuntime::OnStarted()
{
    StartCoreServices();
}

Task<> ApplicationRuntime::StartCoreServices()
{
    const Verdict verdict = co_await CoreServices::Start();
    if (verdict)
        Log::Info("Pravix Services> initialized");
    else
        Log::Warning("Pravix Services> not available, going on offline");
    // Set after a failure too, because FinalInitializations waits for it without a time limit and
    // the game has to start offline as well.
    InitalizationComplete = true;
}

Routine ApplicationRuntime::FinalInitializations()
{
    while (!InitalizationComplete)
        co_await NextFrame{};

    Log::Info("Starting setup functions");
    BootSteps::Start(BootStep::RemoteConfiguration);
    if (CurrentForcedUpdateChecker)
    {
        CurrentForcedUpdateChecker->EnableChecking(true);
        CurrentForcedUpdateChecker->PullConfigData();
    }

    BootSteps::Start(BootStep::CrashReporter);
    StartCrashReporter();
    // Taken from real time, so the wait ends after 15 seconds even if the crash reporter never
    // answers. If it has answered already, the loop is skipped.
    const double latest = Clock::GetRealTime() + LongestWait;
    while (!CrashlyticsLoaded && Clock::GetRealTime() < latest)
        co_await NextFrame{};
    Log::Info("Crashlytics loaded. Continueing boot...");

    BootSteps::Start(BootStep::Facebook);
    // Each handler is optional; a missing one is passed over and the boot goes on.
    if (CurrentFacebookHandler)
        CurrentFacebookHandler->Initialize();
    BootSteps::Start(BootStep::Loyalty);
    if (CurrentBrevantaHandler)
        CurrentBrevantaHandler->Initialize();
    BootSteps::Start(BootStep::Attribution);
    AppsFlyerHandler::Initialize();
    BootSteps::Start(BootStep::Store);
    if (Common::IAPManager::Instance)
        Common::IAPManager::Instance->Initialize();
    UserAgeGate::UserAgeGateSystem::CreateAndRun(std::make_shared<UserAgeGate_GamecoreInterface>(), true);
    UserAgeGate_GamecoreInterface::MarkForRefresh();

    SessionTime = 0;
    SessionBegins = false;
    HandleLaunchDetection();
    Notifications::CancelAll();
    NotificationsCanBeUsed = true;

    // The lock is on its way, unless a fresh configuration comes before it and thinks better of it.
    while (!ForcedUpdateChecker::IsVersionAllowed() ||
           (CurrentForcedUpdateChecker && CurrentForcedUpdateChecker->IsLocked()))
        co_await Seconds{0.5};
    // Reached only after the loop above lets go. It looks twice a second, so a fresh configuration
    // can still open the way without a restart.
    BootSteps::Start(BootStep::TitleSceneRequested);
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(_titleScene));
}

void ApplicationRuntime::StartCrashReporter()
{
    if (!CurrentFirebaseSdkHandler)
        return CrashlyticsInitCallback(false);
    try
    {
        CurrentFirebaseSdkHandler->Initialize(
            [self = Ref<ApplicationRuntime>(this)](bool isStarted)
            {
                // The answer can come late, when this object may be gone.
                if (self)
                    self->CrashlyticsInitCallback(isStarted);
            });
    }
    catch (const std::exception& error)
    {
        Log::Warning("The crash reporter can't start: {}", error.what());
        CrashlyticsInitCallback(false);
    }
}

// The result makes no difference: a crash reporter that failed to start must not hold up the game,
// so the flag says only that the answer is in.
void ApplicationRuntime::CrashlyticsInitCallback(bool)
{
    CrashlyticsLoaded = true;
}
