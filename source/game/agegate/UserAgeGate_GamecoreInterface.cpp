/*
 * Passes the age gate's messages to the game's log under one prefix, and hands the gate its
 * settings when new remote ones have arrived. Messages marked DebugBuildOnly are dropped here,
 * whatever the build.
 */
#include "UserAgeGate_GamecoreInterface.h"

#include "AgeExceptions.h"
#include "UserAgeGateSystem.h"

#include "engine/core/Log.h"
#include "services/RemoteConfig.h"

void UserAgeGate_GamecoreInterface::PrintLog(const std::string& Log, bool DebugBuildOnly)
{
    if (!DebugBuildOnly)
        ::Log::Info("AGE GATE> {}", Log);
}

void UserAgeGate_GamecoreInterface::PrintWarning(const std::string& Log, bool DebugBuildOnly)
{
    if (!DebugBuildOnly)
        ::Log::Warning("AGE GATE> {}", Log);
}

void UserAgeGate_GamecoreInterface::PrintError(const std::string& Log, bool DebugBuildOnly)
{
    if (!DebugBuildOnly)
        ::Log::Error("AGE GATE> {}", Log);
}

void UserAgeGate_GamecoreInterface::MarkForRefresh()
{
    // RefreshConfig may throw while there is no gate; only AgeExceptions end here, and any other
    // exception goes on to the caller.
    try
    {
        UserAgeGate::UserAgeGateSystem::RefreshConfig(RemoteConfig::GetText(REMOTE_CONFIG_KEY, "{}"));
    }
    catch (const UserAgeGate::AgeExceptions&)
    {
        // A gate that isn't there has no questions.
    }
}
