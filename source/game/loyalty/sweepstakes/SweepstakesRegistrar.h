#pragma once

#include "SweepstakesData.h"

#include "engine/core/Action.h"
#include "game/common/progression/KnowsPlayer.h"

class DownloadedImage;

// The partner's sweepstakes. A player takes part with his e-mail address; from then on every won level counts in each
// one that runs, and every so many of them are an entry. The draws come from the remote configuration.
class SweepstakesRegistrar : public ABTesting_Base, public Common::KnowsPlayer
{
public:
    static constexpr const char* REGISTRATION_TOKEN = "SWTERG";            // the address
    static constexpr const char* TRY_COUNTER_TOKEN_PREFIX = "SWTETC_";     // + id: wins towards the next entry
    static constexpr const char* ENTRIES_COUNTER_TOKEN_PREFIX = "SWTEEC_"; // + id
    static constexpr const char* SWEEPSTAKES_DATA = "SWEEPSTAKES_DATA";

    static inline Ref<SweepstakesRegistrar> Instance;
    static inline std::optional<SweepstakesSaveData> Data;
    static inline std::optional<SweepstakesConfig> CurrentSweepstakesConfig;

    static void MarkForRefresh(); // new remote settings have arrived
    // They have been read: the screens bring themselves up to date.
    static Action<>& Refreshed();

    static bool IsRegistered();
    static bool RegisterEmail(const std::string& email); // false: no address
    static void InvalidateRegistration();

    static void SendAllSweepstakesEntries(); // for a won level
    static void SendSweepstakesEntry(const SweepstakesData* sweepstake);
    static void SendSweepstakesEntry(const std::string& sweepstakesId);

    static int GetSweepstakesCount();
    static std::optional<SweepstakesData> GetSweepstakesNode(int index);
    static std::optional<SweepstakesData> GetSweepstakesNode(const std::string& id);
    // Those that are switched on, whatever their dates; none rather than an empty list.
    static std::optional<std::vector<std::string>> GetActiveSweepstakesIds();
    static bool HasActiveSweepstakesIds();
    static bool IsRunning(const std::string& id); // one that is switched on may be over, or still to come
    static bool IsAnyRunning();
    static bool DisplayHomeIcon();
    static bool DisplayComingSoon();
    static int GetNumNewSweepstakes(); // for the badge

    static SweepstakesSaveData& GetSweepstakesData();
    static void LoadData();
    static void SaveData();
    static std::vector<std::string> GetSweepstakesSeen();
    static bool GetSweepstakeSeen(const std::string& name);
    static void SetSweepstakesSeen(const std::vector<std::string>& list); // an empty one changes nothing
    static bool GetSweepstakesPopupShown(const std::string& name);
    static void SetSweepstakesPopupShown(const std::string& name);

    // Shows the picture as soon as it is there, and hides the widget when it can't be had.
    static void ApplyImageToWidget(const std::string& imageName, DownloadedImage* widget);

    void UpdateConfigs();
    void UpdateTest() override {}
    void OnPlayerChanged() override { LoadData(); }
    void OnCreated() override;
    void OnDestroyed() override;
};
