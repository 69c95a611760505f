#pragma once

#include "ICloudIOService.h"

#include "engine/core/DateTime.h"
#include "game/common/purchases/PaidOrders.h"
#include "engine/world/Component.h"

namespace QuorvNakama
{
class NakamaHandler;

// Keeps a copy of the player's data on the server, and decides which copy holds when the two differ.
//
// The player's record and those of the events are one copy: written in one request, taken over within one frame, and the
// player's record decides for all. A copy that this device itself once wrote is never taken back, for the device has gone
// on since. Of two devices' copies the one holds whose player got further, else the device's when it was changed more than
// 10 s later, else the server's. Orders that only the other one knows are paid into it.
//
// An account that Facebook or Apple lead to never gets another such account's copy: when it has none yet, it begins anew.
// Whoever signs out plays on with his copy as a guest. What a guest buys goes to the first such account he enters.
//
// Saves run one at a time, and write what the device holds when they are sent. A device offline notes when it changed.
class NakamaDataManager : public Component, public Common::ICloudIOService
{
public:
    // Once a start attempt has ended. Never fails.
    Task<> Init();

    void SubscribeToIO(Common::ICloudIOServiceSubscriber* subscriber) override;
    bool IsLoaded() const override { return _isLoaded; }
    bool IsSaving() const override { return _isLoaded && _saveInProgress; }
    Task<> LoadDataAsync(Keys subKeys, bool isReload) override;
    Task<> ReloadDataAsync() override;

    Task<> SaveAllDataAsync(bool reloadIfSaveFails, bool ignoreVersions) override;
    Task<> SaveDataBySubscriberKeysAsync(Keys, bool reloadIfSaveFails, bool ignoreVersions, bool) override
    {
        return SaveAllDataAsync(reloadIfSaveFails, ignoreVersions);
    }
    void CancelSaveTasks() override { _saveCancellation.Cancel(); }
    Task<bool> IsServerUpToDate(); // whether it holds all that the device does
    void AllowSaveTasks() { _saveCancellation = {}; }
    Task<std::string> DebugPrintDataAsync(std::string collection, std::string key) override;
    Task<DeleteStatus> DeleteDataAsync(Infos infos, Cancellation cancellation) override;

    static std::optional<DateTime> ConvertStringToDateTime(const std::string& time);

    void OnCreated() override;
    void Update() override;

protected:
    // Whether the player has got further on this device, or on the server, going by his record there.
    virtual bool IsLocalAhead(const std::string& /*record*/) const { return false; }
    virtual bool IsRemoteAhead(const std::string& /*record*/) const { return false; }
    // False while the player plays, or while some of his data isn't there yet: then the server's copy waits.
    virtual bool CanTakeOver() const { return true; }
    virtual std::string GetOwnChanges(const std::string& record) const { return record; }
    // This record of the player has been replaced. True when something in it was paid into the one that holds.
    virtual bool PayMissingOrders(const std::string& /*replaced*/) { return false; }
    virtual bool PayOrders(const std::vector<Common::PaidOrder>& /*orders*/) { return false; }
    // For an account that has no copy yet, when the device's is of another one.
    virtual std::string MakeNewPlayer() { return ""; }
    virtual void OnReloadDataComplete() {}
    // The server knew nothing of the player, or less than this device does. From now on the boards can be written.
    virtual void OnDeviceAhead() {}
    // The server's copy was taken over by a start, which may have ended long after the game went on without it.
    virtual void OnDataPulled() {}
    // The device and the server each held something of their own.
    virtual void OnConflictSettled(bool /*serverWon*/) {}

private:
    using Info = Common::StorageObjectInfo;
    using Objects = std::vector<StorageObject>;
    static constexpr const char* NoVersion = "*"; // the server has no such object
    static constexpr const char* NoData = "{}";   // stands there for what the copy lacks
    enum class SaveCheckStatusCode
    {
        FAILED,  // the server holds something else
        SUCCESS, // the same
        UNKNOWN,
        BEHIND // what this device had before, or nothing: now the save will pass
    };
    enum class Sent
    {
        Safely,
        InVain, // the server holds another version
        NotAtAll
    };
    enum class LoadKind
    {
        Usual,
        Reload // the device's copy is known to be none of the server's
    };
    struct Subscription
    {
        std::string Key;
        Ref<Common::ICloudIOServiceSubscriber> Subscriber;
    };
    struct SaveWish
    {
        bool ReloadsIfItFails;
        bool IgnoresVersions;
    };

    Ref<NakamaHandler> _hub;
    std::vector<Subscription> _subscribers;
    bool _isDeviceDamaged = false; // it has lost some of what it knew, and has yet to ask the server
    bool _isLoaded = false;
    bool _saveInProgress = false;
    bool _forceSave = false;                   // the load's own save passes while others wait
    bool _hasPulled = false;                   // the latest load took over the server's copy
    bool _wasAhead = false;                    // the latest load found that the server knew less
    std::optional<std::uint64_t> _sumOnServer; // of the copy there, as far as it is known to be the device's own
    std::optional<SaveWish> _nextSave;
    std::optional<LoadKind> _postponedLoad; // until the player is back in the menu; no save passes before
    Cancellation _saveCancellation;

    Common::ICloudIOServiceSubscriber* FindSubscriber(const std::string& key) const;
    bool IsConnected() const;
    std::string GetUserId() const; // of the session
    bool IsNamed() const;          // Facebook or Apple lead there
    bool IsOfAnotherNamed() const; // the same, while the device's copy was last of another such account
    bool IsOwnAccount() const;     // the device's copy is of the account that it is signed in to
    Infos GetCopy() const;         // the player's record first
    static std::uint64_t SumOf(const Infos& copy);
    Task<Objects> Read(Infos copy) const;
    static const StorageObject* Find(const Objects& objects, const Info& info);
    static std::string GetData(const StorageObject* object); // "" when there is none

    Task<> Load(LoadKind kind);
    Task<> Settle(Objects objects, LoadKind kind);
    bool IsKnown(const Info& player, const StorageObject& remote) const;
    bool DoesDeviceWin(const Info& player, const StorageObject& remote, LoadKind kind) const;
    bool IsSame(const Info& info, const Objects& objects) const;
    bool Take(const Info& info, const std::string& data);
    bool KeepOddOnes(const Infos& copy, const Objects& objects) const;

    Task<bool> Write();
    Task<> Connect();
    bool CanWrite() const;
    Task<Sent> Send(bool ignoresVersions);
    std::vector<StorageWrite> MakeWrites(const Infos& copy, bool ignoresVersions) const;
    Task<SaveCheckStatusCode> CheckSaveStatusFromFailure();
    void Report(SaveCheckStatusCode status) const;

    // What the device remembers of an object.
    static std::string GetVersion(const Info& info);
    static void SetVersion(const Info& info, const std::string& version);
    static bool IsOnServer(const Info& info); // going by the version last seen
    static std::string GetUpdateTimeKey(const Info& info);
    static void SetUpdateTime(const Info& info, DateTime time);
    void Stamp() const; // changed now, if it did
    std::string SumOfPlayer() const;
    void Agree() const; // this state is known
    void AgreeAt(const std::string& sum) const;

    WATCH(_isLoaded, _saveInProgress)
};
}
