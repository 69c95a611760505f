/*
 * Declares the subscriber that stands between the cloud service and the player's progression. The
 * service addresses it by a key and exchanges JSON with it; the record's form is left to
 * VelmoraTalesMetaData.
 */
#pragma once

#include "game/backend/ICloudIOService.h"

#include "engine/world/Component.h"

// Offers the player's record to the server, as the one object of "STATS", and takes it over from there.
class ZQTDataCloudIOManager : public Component, public Common::ICloudIOServiceSubscriber
{
public:
    static constexpr const char* SUBSCRIBER_KEY = "STATS";
    static constexpr const char* STATS_COLLECTION_NAME = "stats";
    // EarlierCopies knows the player's record by this same word, and the debug menu asks the
    // server for it.
    static constexpr const char* STATS_KEY_NAME = "metadata";
    // EarlierCopies writes the version of an old copy under this text, so the two must stay alike.
    static constexpr const char* STATS_COLLECTION_VERSION_KEY = "STATS_COLLECTION_VERSION";

    std::string GetSubscriberKey() const override { return SUBSCRIBER_KEY; }
    std::string GetVersionKey(const std::string& baseKey) const override { return baseKey; }
    std::vector<Common::StorageObjectInfo> GetStorageObjectInfos(bool includeData, bool checkDiff) const override;
    void UpdateLocalSaveData(const std::string& dataKey, const std::string& jsonData, bool isReload) override;
    bool CompareData(const std::string& key, const std::string& data1, const std::string& data2) const override;
    Common::Legible GetLegible(const std::string& key, const std::string& data) const override;

    void OnCreated() override;
    void OnStarted() override;

private:
    // The first one created. It alone subscribes.
    static inline Ref<ZQTDataCloudIOManager> _instance;
};
