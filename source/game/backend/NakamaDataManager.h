#pragma once

#include "CopyChoice.h"
#include "game/common/cloud/ICloudIOService.h"

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"

namespace Common
{
class CopyOwner;
}

namespace QuorvNakama
{
class NakamaHandler;
struct KeptCopy;
struct NakamaGameConnection;

// Keeps a copy of the player's data on the server, and decides which copy holds when the two differ.
//
// The player's record and those of the events are one copy: written in one request, taken over within one frame, and the
// player's record decides for all. A copy that this device itself once wrote is never taken back, for the device has gone
// on since. Which of two devices' copies holds is ChooseCopy's to say. The orders that only the other one knows are paid
// into it, unless it was another player's.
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
    // For the reload that follows: in an account without its data, the player would go on with another one's.
    Task<> Fetch(ServerSession session);
    Task<> FindLogins(); // of those whose copies the device holds, where it doesn't know them yet
    Task<std::string> DebugPrintDataAsync(std::string collection, std::string key) override;
    Task<DeleteStatus> DeleteDataAsync(Infos infos, Cancellation cancellation) override;

    static std::optional<DateTime> ConvertStringToDateTime(const std::string& time);

    void OnCreated() override;
    void Update() override;

protected:
    // Above 0: the player has got further on this device than in this record of his.
    virtual int CompareWith(const std::string& /*record*/) const { return 0; }
    virtual bool HasWonLevels() const { return false; } // of any mode
    // False while the player plays or deletes his account, or while some of his data isn't there yet: then the server's copy
    // waits.
    virtual bool CanTakeOver() const { return true; }
    bool IsDeleting() const; // until he is told how that went
    // The record without what changes by itself.
    virtual std::string GetOwnChanges(const std::string& record) const { return record; }
    // As earlier versions of the game would have written it.
    virtual std::vector<std::string> GetEarlierRecords(const std::string& /*record*/) const { return {}; }
    // Orders, and levels of other modes: true when something that only this record knows was added to the one that holds.
    virtual bool AddMissing(const std::string& /*record*/) { return false; }
    virtual void OnReloadDataComplete() {}
    // The server knew nothing of the player, or less than this device does. From now on the boards can be written.
    virtual void OnDeviceAhead() {}
    // The server's copy was taken over by a start, which may have ended long after the game went on without it.
    virtual void OnDataPulled() {}
    // The device and the account each held something of their own, or the account nothing yet.
    virtual void OnConflictSettled(Copy /*holds*/) {}
    virtual void OnPlayerExchanged() {} // the account's own copy is back, in place of somebody else's

private:
    using Info = Common::StorageObjectInfo;
    using Objects = std::vector<StorageObject>;
    static constexpr const char* NoVersion = "*";              // the server has no such object
    static constexpr const char* NoData = "{}";                // stands there for what the copy lacks
    static constexpr const char* AgreedSumKey = "COPY_AGREED"; // of the player's record, when both sides had the same
    static constexpr const char* SentSumKey = "COPY_SENT";     // the latest; its answer may have been lost
    static constexpr const char* NotedSumKey = "COPY_NOTED";   // when the time of its latest change was noted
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
        Reload // for another account, or after a save found another copy there: the game starts again
    };
    struct Subscription
    {
        std::string Key;
        Ref<Common::ICloudIOServiceSubscriber> Subscriber;
    };
    struct Fetched
    {
        std::string RefreshToken; // of the session that it was read with
        std::size_t Asked = 0;    // how many records
        Objects Found;
    };
    struct SaveWish
    {
        bool ReloadsIfItFails = false;
        bool IgnoresVersions = false;
        bool IsOfLoad = false; // passes while the others wait for the load
    };

    Ref<NakamaHandler> _hub;
    std::vector<Subscription> _subscribers;
    bool _isDeviceDamaged = false; // it has lost some of what it knew, and has yet to ask the server
    bool _isLoaded = false;
    bool _saveInProgress = false;
    bool _hasPulled = false;                   // the latest load took over the server's copy
    bool _wasAhead = false;                    // the latest load found that the server knew less
    std::optional<std::uint64_t> _sumOnServer; // of the copy there, as far as it is known to be the device's own
    std::optional<double> _changeTime;         // of the player's latest change in this run, in real time
    std::optional<SaveWish> _nextSave;
    double _nextLook = 0;                   // for changes that nobody has saved, in real time
    std::uint64_t _seenChanges = 0;         // of the preferences, by the latest look
    std::string _triedToSave;               // the sum of the player's record when there were some last
    std::optional<LoadKind> _postponedLoad; // until the player is back in the menu; no save passes before
    std::optional<Fetched> _fetched;
    Cancellation _saveCancellation;

    Common::ICloudIOServiceSubscriber* FindSubscriber(const std::string& key) const;
    bool IsConnected() const;
    std::string GetUserId() const; // of the session
    bool IsNamed() const;          // Facebook or Apple lead there
    bool IsOwnAccount() const;     // the device's copy is of the account that it is signed in to
    Infos GetCopy() const;         // the player's record first
    static std::uint64_t SumOf(const Infos& copy);
    static Task<Objects> Read(NakamaGameConnection connection, Infos copy);
    static const StorageObject* Find(const Objects& objects, const Info& info);
    static std::string GetData(const StorageObject* object); // "" when there is none

    Task<> Load(LoadKind kind);
    Task<> Settle(Objects objects);
    static bool IsOfEarlierVersion(const Info& player, const StorageObject& remote);
    void TakeRecords(const Infos& copy, const Objects& objects, bool isTaken, bool replacesAll);
    Task<> Agree(bool mustSave); // with the server, on the copy that the device holds now
    bool IsKnown(const Info& player, const StorageObject& remote) const;
    TwoCopies Compare(TwoCopies::Player ofDevice, const Info& player, const StorageObject* remote) const;
    double GetSecondsLater(const Info& player, const StorageObject& remote) const;
    bool IsSame(const Info& info, const Objects& objects) const;
    bool Take(const Info& info, const std::string& data);
    bool KeepOddOnes(const Infos& copy, const Objects& objects) const;

    // When the device has come to another account.
    TwoCopies::Player MeetAccount(const StorageObject* remote);
    void KeepCopy() const;
    std::string GetRecordOf(const KeptCopy& copy) const;
    bool IsDeleted(KeptCopy kept, const StorageObject* remote) const;
    TwoCopies::Player ReturnCopy(KeptCopy kept);
    void ChangePlayer(const KeptCopy& copy);
    static void NoteOwner(const Common::CopyOwner& owner);

    void SaveChanges();
    Task<> Save(SaveWish wish);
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
    void NoteUpdate();
    void NoteChange(); // the time, if the player has changed anything since the last one
    std::string SumOfPlayer() const;
    std::string SumOfRecord(const std::string& record) const;
    static void AgreeOn(const std::string& sumOfPlayer); // both sides have it

    WATCH(_isLoaded, _saveInProgress)
};
}
