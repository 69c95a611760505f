#pragma once

#include "LocationDialogController.h"

#include "engine/world/Template.h"
#include "game/common/config/ABTesting_Base.h"

// Where the remote configuration asks for it, the game may be played only in allowed regions and not through a VPN. A
// service decides, and its answer holds for two days. Dialogs cover the game while a player who was refused is checked
// again, and for as long as the answer forbids play or can't be had.
class StateReverseLookupHandler : public ABTesting_Base
{
public:
    enum class Status
    {
        Initial,
        Testing,
        Allowed,
        DisallowedLocation,
        DisallowedVPN
    };
    struct LocationConfigData : ABTestCommonInfo
    {
        bool enabled = false;
        bool query_on_start = true;
        bool query_on_purchase = true;
        int expire_seconds = 48 * 3600;
        bool use_external_ip_endpoint = false;
        std::vector<std::string> external_ip_endpoints; // none: those of the settings
        FIELDS_OF(ABTestCommonInfo, enabled, query_on_start, query_on_purchase, expire_seconds,
                  use_external_ip_endpoint, external_ip_endpoints)
    };
    static constexpr const char* LOCATION_SAVE_DATA_KEY = "LocationData";
    static constexpr const char* LOCATION_REMOTE_CONFIG_DATA_KEY = "LocationConfig";
    static constexpr const char* API_CODE_DISALLOWED_LOCATION = "region_restricted";
    static constexpr const char* API_CODE_DISALLOWED_VPN = "vpn_restricted";

    static inline Ref<StateReverseLookupHandler> Instance;
    Status CurrentStatus = Status::Initial;

    void LoadRemoteConfigData();
    void ForceUpdateLocation(); // covers the game until the answer is there
    const LocationConfigData& Config() const { return _config ? *_config : _defaultConfig; }
    bool LocationAllowed() const;
    bool CoversGame() const; // one of the dialogs shows
    void OnLocationCacheUsed();

    void UpdateTest() override {}
    void OnCreated() override;
    void OnDestroyed() override;

private:
    struct LocationSaveData
    {
        bool LastLocationAllowed = false;
        std::int64_t UpdatedTime = 0;
        FIELDS(LastLocationAllowed, UpdatedTime)
    };
    struct LocationAPIResponseData
    {
        bool status = false;
        std::string code;
        FIELDS(status, code)
    };

    Asset<Template> _blockingPrefab;
    Asset<Template> _failedRequestPrefab;
    Asset<Template> _locationDisallowedPrefab;
    Asset<Template> _VPNDisallowedPrefab;
    Ref<LocationDialogController> _blockingPopup;
    Ref<LocationDialogController> _failedPopup;
    Ref<LocationDialogController> _disallowedPopup;
    Ref<LocationDialogController> _vpnPopup;

    LocationConfigData _defaultConfig;
    std::optional<LocationConfigData> _config;
    RoutineHandle _locationCoroutine;
    bool _lastLocationAllowed = true;
    DateTime _updatedTime; // by the player's own clock

    bool IsAnswerFresh() const;
    void StoreAnswer(bool isAllowed) const;
    void LoadAnswer();
    void Check(bool blockUntilSucess);
    Routine UpdateLocation(bool blockUntilSucess, std::string type);
    Task<std::string> AskService(std::string type);
    void TakeAnswer(const LocationAPIResponseData& answer);
    void ShowOutcome();

    void OnBlockingLocationRequestPending();
    void OnLocationRequestFailure();
    void OnLocationDisallowed();
    void OnVPNDisallowed();
    void OnLocationAllowed();

    FIELDS(_blockingPrefab, _failedRequestPrefab, _locationDisallowedPrefab, _VPNDisallowedPrefab)
    WATCH(CurrentStatus, _lastLocationAllowed)
};
NAMES(StateReverseLookupHandler::Status, Initial, Testing, Allowed, DisallowedLocation, DisallowedVPN)
