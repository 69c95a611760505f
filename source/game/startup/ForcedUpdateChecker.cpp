/*
 * Turns each return of the focus into a fetch of the remote configuration, and acts on the result.
 * PullConfigData starts a routine that probes the connection, signs in if needed and fetches; the
 * end of the fetch calls ApplyRemoteSettings, which informs the readers and compares versions.
 * WaitingForResponse spans that whole path and keeps a second fetch from starting. Once locked,
 * Update keeps bringing the lock scene back.
 */
#include "ForcedUpdateChecker.h"

#include "game/common/config/Version.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/World.h"
#include "game/agegate/UserAgeGate_GamecoreInterface.h"
#include "ApplicationRuntime.h"
#include "game/startup/location/StateReverseLookupHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "services/CoreServices.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(ForcedUpdateChecker)

namespace
{
const std::string LockScene = "ForcedUpdateLock";
}

void ForcedUpdateChecker::OnCreated()
{
    GetObject().MakePersistent();
    RemoteConfig::FetchCompleted().Add(this, &ForcedUpdateChecker::ApplyRemoteSettings);
    InternetPathExists = false;
}

void ForcedUpdateChecker::OnFocusChanged(bool hasFocus)
{
    if (hasFocus)
        PullConfigData();
}

void ForcedUpdateChecker::PullConfigData()
{
    if (CheckingEnabled && !WaitingForResponse)
        StartRoutine(CheckForInternetConnectionAndUpdateSettings());
}

Routine ForcedUpdateChecker::CheckForInternetConnectionAndUpdateSettings()
{
    WaitingForResponse = true;
    InternetPathExists = false;
    const Verdict probe = co_await CoreServices::ProbeConnection();
    // Any outcome but Failed counts as a connection, which is a looser test than the one made of
    // the sign-in below.
    InternetPathExists = probe.How != Verdict::Kind::Failed;
    if (!InternetPathExists)
        Log::Warning("There is no connection to the internet");
    else if (!CoreServices::IsSignedIn())
    {
        const Verdict signIn = co_await CoreServices::SignInAnonymously();
        if (!signIn)
            Log::Warning("The anonymous sign-in failed");
    }
    // Reached even without a connection or a sign-in, because WaitingForResponse is cleared only
    // when the fetch reports back to ApplyRemoteSettings. Leaving early would make PullConfigData
    // turn away every later call.
    RemoteConfig::Fetch();
}

void ForcedUpdateChecker::ApplyRemoteSettings(bool)
{
    WaitingForResponse = false;
    if (StateReverseLookupHandler::Instance)
        StateReverseLookupHandler::Instance->LoadRemoteConfigData();
    UserAgeGate_GamecoreInterface::MarkForRefresh();
    if (!IsVersionAllowed())
        Lock();
}

void ForcedUpdateChecker::Lock()
{
    _isLocked = true;
    // Without a loading manager only the flag is set, and Update tries again once there is one.
    if (Common::LoadingManager::Instance && !World::IsLoaded(LockScene))
        Common::LoadingManager::Instance->LoadScene(LockScene, SceneMode::Single, LockScene);
}

// A scene asked for in the same moment may have taken the place of the lock.
void ForcedUpdateChecker::Update()
{
    // Waits until no load is running, so that the lock comes after the other scene instead of
    // competing with it.
    if (_isLocked && Common::LoadingManager::Instance && !Common::LoadingManager::Instance->IsLoading())
        Lock();
}

bool ForcedUpdateChecker::IsVersionAllowed()
{
    const auto own = Common::Version::Parse(ApplicationRuntime::Version);
    MinUpdateInfo info;
    if (!own || !Json::Read(RemoteConfig::GetText("ForceUpdateMinVersion", "{}"), info))
        return true;
    const auto lowest = Common::Version::Parse(info.android);
    // Only the android entry counts here. Version 1.0.0 is locked out by a minimum of 1.0.1 and
    // let in by 1.0.0; a minimum that doesn't parse lets it in too.
    return !lowest || *own >= *lowest;
}
