#pragma once

#include "ICloudIOService.h"

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"

#include <deque>
#include <set>

namespace QuorvNakama
{
class NakamaHandler;

// Keeps a copy of the player's data on the server, and decides which copy holds when the two differ.
//
// At the start each object is settled by the first of these that applies: the copy that is ahead by the title's own
// measure; the device's, when it was changed more than 10 s after the server's; the server's, when it is a version that
// this device doesn't know. A copy that this device itself once had is never taken back: the device has gone on since.
//
// Either side is taken whole, within one frame. Saves run one at a time, and a device offline notes when it changed.
class NakamaDataManager : public Component, public Common::ICloudIOService
{
public:
    // Once a start attempt has ended. Never fails.
    Task<> Init();

    void SubscribeToIO(Common::ICloudIOServiceSubscriber* subscriber) override;
    bool IsLoaded() const override { return _isLoaded; }
    bool IsSaving() const override { return _isLoaded && (_saveInProgress || !_saveOperationQueue.empty()); }
    Task<> LoadDataAsync(Keys subKeys, bool isReload) override;
    Task<> ReloadDataAsync() override;

    Task<> SaveDataAsync(Infos infos, bool reloadIfSaveFails, bool ignoreVersions) override;
    Task<> SaveDataBySubscriberKeysAsync(Keys subKeys, bool reloadIfSaveFails, bool ignoreVersions,
                                         bool checkDiff) override;
    Task<> SaveDataByKeysAsync(std::map<std::string, Keys> keyDict, bool reloadIfSaveFails, bool ignoreVersions,
                               bool checkDiff) override;
    Task<> SaveSingleDataToRemote(std::string subKey, std::string dataKey, bool reloadIfSaveFails, bool ignoreVersion,
                                  bool checkDiff) override;
    Task<> SaveDataByRewardType(std::vector<Common::EventRewardParameter> rewards, bool reloadIfSaveFails,
                                bool ignoreVersions, bool checkDiff) override;
    Task<> SaveAllDataAsync(bool reloadIfSaveFails, bool ignoreVersions) override;
    void CancelSaveTasks() override { _saveCancellation.Cancel(); }
    Task<bool> IsServerUpToDate(); // whether it holds all that the device does
    void AllowSaveTasks() { _saveCancellation = {}; }
    // The player has come to another account: what this device knew of the server's copies was of the former one.
    void ForgetServerCopies();
    Task<std::string> DebugPrintDataAsync(std::string collection, std::string key) override;
    Task<DeleteStatus> DeleteDataAsync(Infos infos, Cancellation cancellation) override;

    static std::optional<DateTime> ConvertStringToDateTime(const std::string& time);

    void OnCreated() override;

protected:
    using Objects = std::vector<StorageObject>;

    // Whether the player has got further on this device, or on the server, going by what was read there.
    virtual bool IsLocalAhead(const Objects&) const { return false; }
    virtual bool IsRemoteAhead(const Objects&) const { return false; }
    virtual void OnReloadDataComplete() {}
    // The server's copy was taken over by a start, which may have ended long after the game went on without it.
    virtual void OnDataPulled() {}
    // The device and the server each held something of their own.
    virtual void OnConflictSettled(bool /*serverWon*/) {}

private:
    using Info = Common::StorageObjectInfo;
    enum class SaveCheckStatusCode
    {
        FAILED,  // the server holds something else
        SUCCESS, // the same
        UNKNOWN,
        BEHIND // what this device had before, or nothing: now the save will pass
    };
    enum class Winner
    {
        Device,
        Server,
        Undecided
    };
    struct Subscription
    {
        std::string Key;
        Ref<Common::ICloudIOServiceSubscriber> Subscriber;
    };

    Ref<NakamaHandler> _hub;
    std::vector<Subscription> _subscribers;
    bool _isLoaded = false;
    bool _saveInProgress = false;
    bool _forceSave = false; // the load's own saves pass while others wait
    std::deque<std::function<Task<>()>> _saveOperationQueue;
    Cancellation _saveCancellation;
    std::set<std::string> _pulledKeys; // what the latest load took from the server

    Common::ICloudIOServiceSubscriber* FindSubscriber(const std::string& key) const;
    bool IsConnected() const;

    Task<> Settle(Info info, StorageObject object, Winner ahead, bool isReload);
    Task<> Push(Info info);
    bool IsSameAsLocal(const Info& info, const std::string& data) const;
    bool Pull(const Info& info, const StorageObject& object, bool isReload);

    Task<bool> Write(Infos infos, bool reloadIfSaveFails, bool ignoreVersions);
    Task<SaveCheckStatusCode> CheckSaveStatusFromFailure(Infos infos);
    void Report(SaveCheckStatusCode status) const;
    void StartNextSaveOperation();
    void Confirm(const Infos& infos, const std::vector<StorageAck>& written) const;

    // What the device remembers of an object.
    static std::string GetVersion(const Info& info);
    static void SetVersion(const Info& info, const std::string& version);
    static std::string GetUpdateTimeKey(const Info& info);
    static void SetUpdateTime(const Info& info, DateTime time);
    void Stamp(const Infos& infos) const; // changed now
    static bool IsAncestor(const Info& info, const std::string& data);
    static void AddAncestor(const Info& info, const std::string& data);
    static void ForgetAncestors(const Info& info);

    WATCH(_isLoaded, _saveInProgress)
};
}
