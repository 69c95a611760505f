#pragma once

#include "AgeGateSettings.h"
#include "PlatformBindingInterface.h"

#include "engine/world/Component.h"
#include "engine/world/Task.h"

namespace UserAgeGate
{
// Whether the player is old enough, as far as the platform tells. It only answers, and keeps nobody out. While it is off
// or doesn't know yet, its questions throw AgeExceptions.
class UserAgeGateSystem : public Component
{
public:
    enum class eCachedStates
    {
        UNCHECKED,
        NO,
        YES
    };
    static constexpr const char* SYSTEM_OBJECT_NAME = "AgeGateHandler";
    static inline Ref<UserAgeGateSystem> CurrentUserAgeGateSystemInstance;

    static UserAgeGateSystem& CreateAndRun(std::shared_ptr<GamecoreInterface> GameInterfaceImpl,
                                           bool AgeAllowedOnUnsupportedPlatforms);
    static void RefreshConfig(const std::string& RawConfig);

    static bool IsEnabled();
    static void EnsureSyetemEnabled();
    static int GetConfiguredFactoryAge();
    static bool IsConfiguredAgeAllowed();
    static void IsAgeAllowed(int MinimumAge, PravixAgeResponseFunc Callback);
    static Task<bool> IsAgeAllowed(int MinimumAge);

    void OnDestroyed() override;

private:
    eCachedStates _CachedAgeState = eCachedStates::UNCHECKED;
    std::shared_ptr<GamecoreInterface> _CurrentGamecoreInterface;
    std::optional<AgeGateSettings> _CurrentSettingsData;
    std::unique_ptr<PlatformBindingInterface> _AgeGatePlatformImplementation;
    bool _AgeAllowedOnUnsupportedPlatforms = true;

    void _RefreshConfigInternal(const std::string& RawConfig);
    void CheckConfiguredAge();

    FIELDS()
    WATCH(_CachedAgeState)
};
NAMES(UserAgeGateSystem::eCachedStates, UNCHECKED, NO, YES)
}
