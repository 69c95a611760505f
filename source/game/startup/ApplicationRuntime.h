#pragma once

#include "engine/core/DateTime.h"
#include "engine/world/Task.h"
#include "game/common/scenes/ScenesInBuild.h"

namespace Brevanta
{
class BrevantaHandler;
}
class FacebookHandler;
class FirebaseSdkHandler;
class ForcedUpdateChecker;

// Starts everything outside the game, one service after another, and lives on as the keeper of the session: the player's
// id, the time played, and the notifications left behind when the player goes.
class ApplicationRuntime : public Component
{
public:
    static constexpr const char* Version = "1.0.0";
    // These survive the deletion of an account.
    static inline const std::string ALREADY_INSTALLED_KEY = "ALREADY_INSTALLED";
    static inline const std::string PLAYER_UDID_KEY = "PLAYER_UDID";
    static inline const std::string NOTIFICATIONS_ENABLED_KEY = "NOTIFICATIONS_ENABLED";

    // Whatever fails, the title scene follows, unless the version is locked.
    Routine FinalInitializations();
    void CrashlyticsInitCallback(bool InitializationWasSuccessful);

    static std::string GetPlayerID();
    void HandleLaunchDetection();

    static bool NotificationsEnabled();
    static void SetNotificationsEnableState(bool Enabled);
    static void CancelAllNotifications();
    static void SendNotification(const std::string& title, const std::string& body, DateTime deliveryTime,
                                 int badgeNumber);
    static void ScheduleLocalPush();

    static void RequestApplicationStoreReview();
    Routine GooglePlayReviewRoutine();

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnFocusChanged(bool hasFocus) override;

private:
    ScenesInBuild _titleScene = ScenesInBuild::TitleScene;
    Ref<FirebaseSdkHandler> CurrentFirebaseSdkHandler;
    Ref<FacebookHandler> CurrentFacebookHandler;
    Ref<Brevanta::BrevantaHandler> CurrentBrevantaHandler;
    Ref<ForcedUpdateChecker> CurrentForcedUpdateChecker;

    bool InitalizationComplete = false;
    bool CrashlyticsLoaded = false;
    double SessionTime = 0;
    bool SessionBegins = true; // the first focus is no return
    static inline bool NotificationsCanBeUsed = false;

    Task<> StartCoreServices();
    void StartCrashReporter();
    static bool ScheduleEventPush(DateTime now, DateTime livesFull);

    FIELDS(_titleScene, CurrentFirebaseSdkHandler, CurrentFacebookHandler, CurrentBrevantaHandler,
           CurrentForcedUpdateChecker)
    WATCH(InitalizationComplete, CrashlyticsLoaded, SessionTime)
};
