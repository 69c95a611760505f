#pragma once

#include "engine/world/Task.h"
#include "game/common/json/Legible.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "services/GameServer.h"

#include <string>
#include <vector>

namespace Common
{
// One object of the player's data on the server, as the subscriber that owns it describes it.
struct StorageObjectInfo
{
    std::string SubscriberKey;
    std::string Collection;
    std::string Key;
    std::string VersionKey;  // the preference that holds the server's version last seen
    std::string Data;        // JSON; empty where only the place matters, or the device has none
    int PermissionRead = -1; // below 0: the usual one
    int PermissionWrite = -1;
    bool IsDamaged = false; // the device's record was lost: the server's holds, as soon as it can be had

    bool IsValid() const { return !SubscriberKey.empty() && !Collection.empty() && !Key.empty(); }
    bool IsSamePlace(const std::string& collection, const std::string& key) const
    {
        return Collection == collection && Key == key;
    }
};

// Whoever owns some of the player's data.
class ICloudIOServiceSubscriber
{
public:
    virtual ~ICloudIOServiceSubscriber() = default;
    virtual std::string GetSubscriberKey() const = 0; // capitals make no difference
    virtual std::vector<StorageObjectInfo> GetStorageObjectInfos(bool includeData, bool checkDiff) const = 0;
    // Takes over the server's copy, as far as it can be read; throws when that is no record at all. Without data there is
    // none, and the device's goes too.
    virtual void UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool isReload) = 0;
    virtual std::string GetVersionKey(const std::string& baseKey) const = 0;
    // True when both texts hold the same data.
    virtual bool CompareData(const std::string& key, const std::string& data1, const std::string& data2) const = 0;
    virtual Legible GetLegible(const std::string& key, const std::string& data) const = 0;
};

// The player's data on the server, in objects that subscribers contribute under a key ("STATS" is the player's record).
// It is one copy: whatever a save names, everything is saved. What a service doesn't do ends at once.
class ICloudIOService
{
public:
    enum class DeleteStatus
    {
        NONE,
        FAIL,
        SUCCESS,
        NOT_FOUND
    };
    using Infos = std::vector<StorageObjectInfo>;
    using Keys = std::vector<std::string>;

    virtual ~ICloudIOService() = default;
    virtual void SubscribeToIO(ICloudIOServiceSubscriber*) {}
    virtual bool IsLoaded() const { return false; }
    virtual bool IsSaving() const { return false; }

    virtual Task<> LoadDataAsync(Keys /*subKeys*/, bool /*isReload*/) { return Task<>::Of(); }
    virtual Task<> ReloadDataAsync() { return Task<>::Of(); }

    // `reloadIfSaveFails`: should the server hold other data than expected, its copy is taken over. A save ends when it
    // is written, or waits for another.
    virtual Task<> SaveDataBySubscriberKeysAsync(Keys subKeys, bool reloadIfSaveFails, bool ignoreVersions,
                                                 bool checkDiff) = 0;
    virtual Task<> SaveAllDataAsync(bool /*reloadIfSaveFails*/, bool /*ignoreVersions*/) { return Task<>::Of(); }
    virtual void CancelSaveTasks() {} // until the next start

    // For developers: logs an object as the server holds it, and answers it; "" when it can't be had.
    virtual Task<std::string> DebugPrintDataAsync(std::string /*collection*/, std::string /*key*/)
    {
        return Task<std::string>::Of("");
    }

    virtual Task<DeleteStatus> DeleteDataAsync(Infos, Cancellation) { return Task<DeleteStatus>::Of(); }
};
}
