#pragma once

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/SceneName.h"
#include "game/title/areas/MetaAreasScriptableObject.h"

struct VelmoraTalesMetaData;

// This title's player: what follows a level, the areas of the map, and the jam session of random levels that begins when
// the last match-3 level is won.
class ZQTProgressionHandler : public Common::ProgressionHandler
{
public:
    static inline Ref<ZQTProgressionHandler> ZQTInstance;

    Task<> HandleProgression() override;
    bool WasGameWon() override;
    bool IsInRandomMode(const std::string& gameMode) override; // only match-3 has one: the levels of others go round
    bool IsBonusWinStreakLocked(bool decrementLevelCheck) override;

    void UpdateLevelsCompleted(const std::string& gameMode); // by what the level's tally holds
    bool HasLevelAvailable(const std::string& gameMode) const;
    int GetTotalLevelsCompleted() const; // of all modes

    // Areas of the map.
    int GetCurrentArea() const;
    int GetMaxAreas() const;
    bool GetAreaRewardGiven(int areaIndex) const;
    bool GetCurrentAreaRewardGiven() const;
    void SetAreaRewardGiven(int areaIndex, bool isAreaComplete);
    void SetCurrentAreaRewardGiven(bool isAreaComplete);

    // The jam session.
    void UpdateJamSession(bool startingJamSession);
    int GetJamSessionLength() const;   // in levels
    bool IsJamSessionComplete() const; // its reward waits
    int GetJamSessionLevelsCompleted() const;
    void SetJamSessionLevelsCompleted(int levelsCompleted); // ignored beyond the session's length
    int GetJamSessionPreviousLevelsCompleted() const;       // what its dialog showed last
    void SetJamSessionPreviousLevelsCompleted(int levelsCompleted);
    int GetJamSessionTotalLevelsWon() const;
    void SetJamSessionTotalLevelsWon(int levelsWon);

    // The player's record on the server.
    VelmoraTalesMetaData GetLocalData() const;
    void UpdateLocalData(VelmoraTalesMetaData record); // replaces all that the device has
    void StoreRecord(VelmoraTalesMetaData record);     // in the preferences, and no more
    // Of the other modes, where another copy of the same player has got further. True when there are any.
    bool AddMissingLevels(const VelmoraTalesMetaData& record);
    bool HasValueOfName(const std::string& key) const override;
    Task<> PostScore(); // to the world's leaderboard; never fails

    void SaveEventProgress(const std::string& eventName, DateTime eventStartDateTime,
                           const std::vector<std::string>& eventProgress);
    void LoadEventProgress(const std::string&) {}

    void OnCreated() override;

private:
    std::vector<SceneName> _gameModes; // whose levels count
    Asset<MetaAreasScriptableObject> _metaDescription;

    void ReportWin();
    void OnPlayerReplaced();

    FIELDS_OF(Common::ProgressionHandler, _gameModes, _metaDescription)
};
