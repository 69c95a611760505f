#pragma once

#include "engine/world/Component.h"

// Fetches the remote configuration at start and whenever the player comes back, tells its readers, and locks a version
// that is too old. Nothing gets past the lock: the boot loads no further scene, and a scene that was on its way is
// replaced.
class ForcedUpdateChecker : public Component
{
public:
    struct MinUpdateInfo
    {
        std::string iOS;
        std::string android;
        std::string other;
        FIELDS(iOS, android, other)
    };

    bool CheckingEnabled = false;
    bool WaitingForResponse = false; // a fetch is on its way

    void PullConfigData();
    void EnableChecking(bool Enabled) { CheckingEnabled = Enabled; }
    static bool HasInternet() { return InternetPathExists; }
    void ApplyRemoteSettings(bool isFresh);
    // What can't be read allows every version.
    static bool IsVersionAllowed();
    bool IsLocked() const { return _isLocked; } // for the rest of the run, whatever the next configuration says

    void OnCreated() override;
    void Update() override;
    void OnFocusChanged(bool hasFocus) override;

private:
    static inline bool InternetPathExists = false;
    bool _isLocked = false;

    Routine CheckForInternetConnectionAndUpdateSettings();
    void Lock();

    WATCH(CheckingEnabled, WaitingForResponse, _isLocked)
};
