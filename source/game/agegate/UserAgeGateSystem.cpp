/*
 * Holds the age gate's single system object and answers whether a player is old enough.
 * CreateAndRun must come first, then RefreshConfig, which reads the settings and, if they switch
 * the gate on, asks about the configured age. That answer is cached for IsConfiguredAgeAllowed,
 * while IsAgeAllowed takes an age of the caller's choice. Questions asked before these steps or
 * with the gate off throw AgeExceptions.
 */
#include "UserAgeGateSystem.h"

#include "AgeExceptions.h"
#include "AndroidAgeSignalsBindings.h"

#include "engine/world/World.h"

REGISTER_COMPONENT(UserAgeGate::UserAgeGateSystem)

namespace UserAgeGate
{
UserAgeGateSystem& UserAgeGateSystem::CreateAndRun(std::shared_ptr<GamecoreInterface> GameInterfaceImpl,
                                                   bool AgeAllowedOnUnsupportedPlatforms)
{
    // A later call gets the existing system, and its arguments are ignored.
    if (CurrentUserAgeGateSystemInstance)
        return *CurrentUserAgeGateSystemInstance;
    if (Object* const found = World::Find(SYSTEM_OBJECT_NAME))
    {
        if (auto* const system = found->Get<UserAgeGateSystem>())
            return *system;
        // An object of that name without the component can't serve as the system, so it makes way
        // for a new one.
        found->Destroy();
    }
    Object& object = Object::Create(SYSTEM_OBJECT_NAME);
    object.MakePersistent();
    UserAgeGateSystem& system = object.Add<UserAgeGateSystem>();
    CurrentUserAgeGateSystemInstance = &system;
    // The binding gets its pointer to the host here; the next line moves the parameter away, so
    // the order matters.
    system._AgeGatePlatformImplementation = std::make_unique<AndroidAgeSignalsBindings>(GameInterfaceImpl);
    system._CurrentGamecoreInterface = std::move(GameInterfaceImpl);
    system._AgeAllowedOnUnsupportedPlatforms = AgeAllowedOnUnsupportedPlatforms;
    return system;
}

void UserAgeGateSystem::OnDestroyed()
{
    if (CurrentUserAgeGateSystemInstance == this)
        CurrentUserAgeGateSystemInstance = nullptr;
}

void UserAgeGateSystem::RefreshConfig(const std::string& RawConfig)
{
    if (!CurrentUserAgeGateSystemInstance)
        throw AgeExceptions(eExceptionTypes::NOT_INITIALIZED, "AgeGate not initialized");
    CurrentUserAgeGateSystemInstance->_RefreshConfigInternal(RawConfig);
}

void UserAgeGateSystem::_RefreshConfigInternal(const std::string& RawConfig)
{
    _CurrentSettingsData = AgeGateSettings::DeserializeFromConfig(RawConfig);
    if (_CurrentSettingsData->IsDefault)
        _CurrentGamecoreInterface->PrintWarning("Default settings applied", true);
    // Tests the settings just stored, so it must follow the assignment.
    if (IsEnabled())
        return CheckConfiguredAge();
    // Switched off, the gate forgets its answer and the remembered age, so switching it on again
    // asks the platform anew.
    _CachedAgeState = eCachedStates::UNCHECKED;
    _AgeGatePlatformImplementation->ResetAssumedAge();
}

void UserAgeGateSystem::CheckConfiguredAge()
{
    // The reply may come after this object is gone, so the callback holds a Ref and tests it.
    _AgeGatePlatformImplementation->IsAgeAllowed(_CurrentSettingsData->minAge, _AgeAllowedOnUnsupportedPlatforms,
                                                 [self = Ref<UserAgeGateSystem>(this)](bool isAllowed)
                                                 {
                                                     if (self)
                                                         self->_CachedAgeState =
                                                             isAllowed ? eCachedStates::YES : eCachedStates::NO;
                                                 });
}

void UserAgeGateSystem::EnsureSyetemEnabled()
{
    // The instance is tested before its settings are read, and the settings before their switches;
    // callers use both without a test once this returns.
    if (!CurrentUserAgeGateSystemInstance)
        throw AgeExceptions(eExceptionTypes::NOT_INITIALIZED, "AgeGate not initialized");
    const auto& settings = CurrentUserAgeGateSystemInstance->_CurrentSettingsData;
    if (!settings)
        throw AgeExceptions(eExceptionTypes::NOT_CONFIGURED, "Config not set");
    if (!settings->enabled || !settings->android_enabled)
        throw AgeExceptions(eExceptionTypes::DISABLED, "System is disabled via config");
}

bool UserAgeGateSystem::IsEnabled()
{
    // All three reasons for a throw count as off here.
    try
    {
        EnsureSyetemEnabled();
        return true;
    }
    catch (const AgeExceptions&)
    {
        return false;
    }
}

int UserAgeGateSystem::GetConfiguredFactoryAge()
{
    EnsureSyetemEnabled();
    return CurrentUserAgeGateSystemInstance->_CurrentSettingsData->minAge;
}

bool UserAgeGateSystem::IsConfiguredAgeAllowed()
{
    EnsureSyetemEnabled();
    const eCachedStates state = CurrentUserAgeGateSystemInstance->_CachedAgeState;
    // Until the platform replies there is neither yes nor no, so asking now throws.
    if (state == eCachedStates::UNCHECKED)
        throw AgeExceptions(eExceptionTypes::NO_PRECHECK, "Configured age is undefined");
    return state == eCachedStates::YES;
}

void UserAgeGateSystem::IsAgeAllowed(int MinimumAge, PravixAgeResponseFunc Callback)
{
    EnsureSyetemEnabled();
    // Refused here, since an empty callback would throw bad_function_call when the age is already
    // remembered.
    if (!Callback)
        throw AgeExceptions(eExceptionTypes::INVALID_CALLBACK, "Callback cannot be null");
    const UserAgeGateSystem& system = *CurrentUserAgeGateSystemInstance;
    system._AgeGatePlatformImplementation->IsAgeAllowed(MinimumAge, system._AgeAllowedOnUnsupportedPlatforms,
                                                        std::move(Callback));
}

Task<bool> UserAgeGateSystem::IsAgeAllowed(int MinimumAge)
{
    TaskSource<bool> answer;
    // Bridges the callback to a task: the coroutine waits until the reply finishes answer, which
    // happens at once if the age is remembered.
    IsAgeAllowed(MinimumAge, [answer](bool isAllowed) mutable { answer.Finish(isAllowed); });
    const bool isAllowed = co_await answer.GetTask();
    co_return isAllowed;
}
}
