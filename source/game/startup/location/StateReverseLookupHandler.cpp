/*
 * Decides whether dialogs cover the game, from a remote configuration, a saved answer and a
 * service's reply. LoadRemoteConfigData and ForceUpdateLocation start the check, a single routine
 * that asks the service, records the reply and then shows the dialog that fits the status.
 * CurrentStatus and _lastLocationAllowed carry the result: while a check is open or none has run,
 * LocationAllowed goes by the last answer, as long as it is fresh. The answer is saved with its
 * time, so it outlives a restart.
 */
#include "StateReverseLookupHandler.h"

#include "ExternalAddress.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/common/time/LocalClock.h"
#include "game/common/time/PastMoment.h"
#include "services/Location.h"
#include "services/RemoteConfig.h"
#include "services/Settings.h"

#include <iterator>
#include <sstream>

REGISTER_COMPONENT(StateReverseLookupHandler)

namespace
{
using Dialog = Ref<LocationDialogController>;

struct LocationQuestion
{
    bool client_vpn = false;
    std::string type;
    std::string uid;
    std::optional<std::string> ip;

    FIELDS(client_vpn, type, uid, ip)
};

// The dialog is made from its prefab on first use and reused afterwards, so hiding and opening it
// again keeps the same object. Without a dialog or a prefab nothing opens.
void Open(Dialog& dialog, const Asset<Template>& prefab)
{
    if (!dialog && prefab)
        dialog = Object::Create(*prefab).Get<LocationDialogController>();
    if (dialog)
        dialog->OpenDialog();
}

void Hide(const Dialog& dialog)
{
    if (dialog)
        dialog->HideDialog();
}

void Close(const Dialog& dialog)
{
    if (dialog)
        dialog->CloseDialog();
}

// Addresses in the settings, with blanks between them.
std::vector<std::string> GetUsualEndpoints()
{
    std::istringstream text(Settings::Get("location", "Endpoints"));
    return {std::istream_iterator<std::string>(text), {}};
}
}

void StateReverseLookupHandler::OnCreated()
{
    if (!Common::BecomeInstance(Instance, *this))
        return;
    LoadAnswer();
}

void StateReverseLookupHandler::OnDestroyed()
{
    // Only the current instance clears the pointer, so destroying a spare copy leaves the real one
    // reachable.
    if (Instance == this)
        Instance = nullptr;
}

// The last answer

void StateReverseLookupHandler::LoadAnswer()
{
    LocationSaveData saved;
    Json::Read(Preferences::GetText(LOCATION_SAVE_DATA_KEY, "{}"), saved);
    _updatedTime = DateTime{std::max<std::int64_t>(saved.UpdatedTime, 0)} + TimeSpan{};
    // A corrected time is written back with the same answer, so the correction holds at the next
    // start.
    if (PastMoment::PutRight(_updatedTime, LocalClock::GetNow()))
        StoreAnswer(saved.LastLocationAllowed);
    // An expired refusal is dropped: _lastLocationAllowed stays true, and the check from
    // LoadRemoteConfigData then runs without the blocking dialog.
    if (IsAnswerFresh())
        _lastLocationAllowed = saved.LastLocationAllowed;
}

bool StateReverseLookupHandler::IsAnswerFresh() const
{
    // With the default of 172800 seconds, an answer taken on Monday at 10:00 is fresh until just
    // before Wednesday at 10:00.
    return _updatedTime + TimeSpan::FromSeconds(Config().expire_seconds) > LocalClock::GetNow();
}

bool StateReverseLookupHandler::LocationAllowed() const
{
    if (!Config().enabled)
        return true;
    // Before an outcome is known the last answer stands in, and only while it is fresh. A request
    // that fails leaves the status at Testing, so it is judged here too.
    if (CurrentStatus == Status::Initial || CurrentStatus == Status::Testing)
        return _lastLocationAllowed && IsAnswerFresh();
    return CurrentStatus == Status::Allowed;
}

void StateReverseLookupHandler::OnLocationCacheUsed()
{
    if (LocationAllowed())
        OnLocationAllowed();
    else
        OnLocationDisallowed();
}

// Checking

void StateReverseLookupHandler::LoadRemoteConfigData()
{
    // Dropping the old configuration first means that unreadable text falls back to the defaults,
    // where the check is off.
    _config.reset();
    LocationConfigData config;
    if (Json::Read(RemoteConfig::GetText(LOCATION_REMOTE_CONFIG_DATA_KEY), config))
    {
        _config = std::move(config);
        SendAB_Analytic(&*_config);
    }
    if (!Config().enabled)
    {
        if (_locationCoroutine.IsRunning())
        {
            // A stopped routine can't set an outcome, so the status must go back by hand or it
            // would stay at Testing.
            StopRoutine(_locationCoroutine);
            CurrentStatus = Status::Initial;
        }
        return OnLocationAllowed();
    }
    const bool isFirst = CurrentStatus == Status::Initial && Config().query_on_start;
    // A check that is already running isn't doubled. A player last refused is blocked while
    // waiting; one last allowed plays on.
    if (!_locationCoroutine.IsRunning() && (isFirst || !IsAnswerFresh()))
        Check(!_lastLocationAllowed);
}

void StateReverseLookupHandler::ForceUpdateLocation()
{
    // Stopping first keeps an older request from reporting over the new one.
    StopRoutine(_locationCoroutine);
    Check(true);
}

void StateReverseLookupHandler::Check(bool blockUntilSucess)
{
    _locationCoroutine = StartRoutine(UpdateLocation(blockUntilSucess, "login"));
}

// The text is taken by value because the routine lives on after the caller's temporary is gone.
Routine StateReverseLookupHandler::UpdateLocation(bool blockUntilSucess, std::string type)
{
    CurrentStatus = Status::Testing;
    if (blockUntilSucess)
        OnBlockingLocationRequestPending();
    LocationAPIResponseData answer;
    try
    {
        const std::string text = co_await AskService(type);
        if (!Json::Read(text, answer))
            throw std::runtime_error("the answer can't be read");
        TakeAnswer(answer);
    }
    catch (const std::exception& error)
    {
        Log::Warning("Whether the game may be played here is unknown: {}", error.what());
    }
    // When the request or the reading has failed, the status is still Testing, which falls to the
    // default case and opens the failure dialog.
    ShowOutcome();
}

Task<std::string> StateReverseLookupHandler::AskService(std::string type)
{
    std::string address;
    if (Config().use_external_ip_endpoint)
    {
        std::vector<std::string> endpoints = Config().external_ip_endpoints;
        if (endpoints.empty())
            endpoints = GetUsualEndpoints();
        address = co_await ExternalAddress::WebRequestExternalIPAddress(endpoints);
    }
    else
        address = ExternalAddress::GetExternalIPAddress();
    const LocationQuestion question{Location::HasVpn(), type, ApplicationRuntime::GetPlayerID(),
                                    address.empty() ? std::nullopt : std::optional(address)};
    std::string answer = co_await Location::Ask(Json::Write(question));
    co_return answer;
}

void StateReverseLookupHandler::TakeAnswer(const LocationAPIResponseData& answer)
{
    // A refusal with a code other than the two known ones is stored as not allowed but leaves the
    // status at Testing, so the failure dialog shows.
    _lastLocationAllowed = answer.status;
    _updatedTime = LocalClock::GetNow();
    if (answer.status)
        CurrentStatus = Status::Allowed;
    else if (answer.code == API_CODE_DISALLOWED_LOCATION)
        CurrentStatus = Status::DisallowedLocation;
    else if (answer.code == API_CODE_DISALLOWED_VPN)
        CurrentStatus = Status::DisallowedVPN;
    StoreAnswer(_lastLocationAllowed);
}

void StateReverseLookupHandler::StoreAnswer(bool isAllowed) const
{
    Preferences::SetText(LOCATION_SAVE_DATA_KEY, Json::Write(LocationSaveData{isAllowed, _updatedTime.Ticks}));
}

// The dialogs. Whoever hands over to another one hides; whoever ends it closes.

bool StateReverseLookupHandler::CoversGame() const
{
    return std::ranges::any_of(
        std::initializer_list<const Dialog*>{&_blockingPopup, &_failedPopup, &_disallowedPopup, &_vpnPopup},
        [](const Dialog* dialog) { return *dialog && (*dialog)->IsDialogShowing(); });
}

void StateReverseLookupHandler::ShowOutcome()
{
    switch (CurrentStatus)
    {
    case Status::Allowed: return OnLocationAllowed();
    case Status::DisallowedLocation: return OnLocationDisallowed();
    case Status::DisallowedVPN: return OnVPNDisallowed();
    default: return OnLocationRequestFailure();
    }
}

void StateReverseLookupHandler::OnBlockingLocationRequestPending()
{
    Hide(_failedPopup);
    Hide(_disallowedPopup);
    Close(_vpnPopup);
    Open(_blockingPopup, _blockingPrefab);
}

void StateReverseLookupHandler::OnLocationRequestFailure()
{
    Hide(_blockingPopup);
    Hide(_disallowedPopup);
    Close(_vpnPopup);
    Open(_failedPopup, _failedRequestPrefab);
}

void StateReverseLookupHandler::OnLocationDisallowed()
{
    Close(_blockingPopup);
    Close(_failedPopup);
    Close(_vpnPopup);
    Open(_disallowedPopup, _locationDisallowedPrefab);
}

void StateReverseLookupHandler::OnVPNDisallowed()
{
    Close(_blockingPopup);
    Hide(_failedPopup);
    Hide(_disallowedPopup);
    Open(_vpnPopup, _VPNDisallowedPrefab);
}

void StateReverseLookupHandler::OnLocationAllowed()
{
    // The references are cleared as well, so the next Open builds new dialogs from the prefabs.
    for (Dialog* dialog : {&_blockingPopup, &_failedPopup, &_disallowedPopup, &_vpnPopup})
        if (*dialog)
        {
            (*dialog)->DestroyDialog();
            *dialog = nullptr;
        }
}
