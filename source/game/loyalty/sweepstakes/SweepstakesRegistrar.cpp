/*
 * Keeps the sweepstakes read from the remote configuration, the player's registration and entries,
 * and what the player has already seen. A completed fetch leads to MarkForRefresh, which rebuilds
 * the configuration and then tells the listeners of Refreshed. Queries go through
 * GetSweepstakesCount or check for themselves that an instance and a configuration exist, so
 * without them they report nothing. Registration, counters and seen lists live in Preferences and
 * outlast the configuration. Pictures are loaded into widgets from a configured address or from
 * the game's own sprites.
 */
#include "SweepstakesRegistrar.h"

#include "DownloadedImage.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/singletons/BecomeInstance.h"
#include "services/HttpClient.h"
#include "services/RemoteConfig.h"
#include "services/Settings.h"

#include <set>

REGISTER_COMPONENT(SweepstakesRegistrar)

namespace
{
constexpr const char* ConfigKey = "SweepstakesInfo";

bool Contains(const std::vector<std::string>& list, const std::string& name)
{
    return std::ranges::find(list, name) != list.end();
}

// "ann@example.com", or with a name: "Ann <ann@example.com>"
bool IsEmailAddress(std::string_view text)
{
    constexpr std::string_view Blank = " \t";
    const auto trim = [&](std::string_view part)
    {
        // For text that is all blank, first is the size and find_last_not_of gives npos, whose + 1
        // wraps to 0. The length is then at least as large as what is left, which is nothing, so
        // the result is empty.
        const std::size_t first = std::min(part.find_first_not_of(Blank), part.size());
        return part.substr(first, part.find_last_not_of(Blank) + 1 - first);
    };
    text = trim(text);
    if (text.ends_with('>'))
    {
        const std::size_t open = text.find('<');
        if (open == std::string_view::npos)
            return false;
        text = text.substr(open + 1, text.size() - open - 2);
    }
    // The first "@" divides the address. A second one lands in the part behind it, where isSound
    // refuses it.
    const std::size_t at = text.find('@');
    const auto isSound = [](std::string_view part)
    {
        return !part.empty() && !part.starts_with('.') && !part.ends_with('.') &&
               part.find("..") == std::string_view::npos &&
               std::ranges::all_of(part,
                                   [](unsigned char letter) {
                                       // The comparison with the blank must come first, because
                                       // strchr would also find the zero that ends its list. As
                                       // unsigned char, bytes from 0x80 up, as in UTF-8 letters,
                                       // pass it.
                                       return letter > ' ' && letter != 0x7f && !std::strchr("()<>[]:;@\\,\"", letter);
                                   });
    };
    return at != std::string_view::npos && isSound(text.substr(0, at)) && isSound(text.substr(at + 1));
}

void EarnEntry(const std::string& id)
{
    const std::string key = SweepstakesRegistrar::ENTRIES_COUNTER_TOKEN_PREFIX + id;
    Preferences::SetInteger(key, Preferences::GetInteger(key) + 1);
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendSweepstakesEntry(
            id, Preferences::GetText(SweepstakesRegistrar::REGISTRATION_TOKEN));
}
}

void SweepstakesRegistrar::OnCreated()
{
    if (!Common::BecomeInstance(Instance, *this))
        return;
    CurrentSweepstakesConfig.reset();
    LoadData();
    // The outcome of the fetch is ignored: after a failed one the configuration is read again too.
    RemoteConfig::FetchCompleted().Add(this, [](bool) { MarkForRefresh(); });
}

void SweepstakesRegistrar::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
}

// The configuration

Action<>& SweepstakesRegistrar::Refreshed()
{
    // Made on the first call, so listeners can be added before any registrar has been created.
    static Action<> refreshed;
    return refreshed;
}

void SweepstakesRegistrar::MarkForRefresh()
{
    if (!Instance)
        return;
    // Comes before the listeners are told, since they read the configuration as soon as they are
    // called.
    Instance->UpdateConfigs();
    Refreshed()();
}

void SweepstakesRegistrar::UpdateConfigs()
{
    // Dropped first, so an empty or unreadable text leaves no sweepstakes rather than the former
    // ones.
    CurrentSweepstakesConfig.reset();
    const std::string text = RemoteConfig::GetText(ConfigKey, "{}");
    SweepstakesConfig config;
    if (text.empty())
        return;
    if (!Json::Read(text, config))
        return Log::Warning("The remote \"{}\" can't be read", ConfigKey);
    std::set<std::string> ids;
    std::erase_if(config.sweepstakes,
                  [&](const SweepstakesData& one)
                  {
                      // The ID is taken before the fault is looked for. If the first "A" has a
                      // fault and a second "A" has none, both are left out. The set is captured by
                      // reference, so copies of the predicate share it.
                      const std::string fault = ids.insert(one.id).second ? one.GetFault() : "another one has its id";
                      if (!fault.empty())
                          Log::Error("The prize draw \"{}\" is left out: {}", one.id, fault);
                      return !fault.empty();
                  });
    CurrentSweepstakesConfig = std::move(config);
    SendAB_Analytic(&*CurrentSweepstakesConfig);
}

int SweepstakesRegistrar::GetSweepstakesCount()
{
    // Being 0 without an instance or a configuration, this also guards the functions that index
    // the configuration below it.
    return Instance && CurrentSweepstakesConfig ? static_cast<int>(CurrentSweepstakesConfig->sweepstakes.size()) : 0;
}

std::optional<SweepstakesData> SweepstakesRegistrar::GetSweepstakesNode(int index)
{
    if (index < 0 || index >= GetSweepstakesCount())
        return {};
    // Returned by value, so the caller's copy outlives a later UpdateConfigs.
    return CurrentSweepstakesConfig->sweepstakes[index];
}

std::optional<SweepstakesData> SweepstakesRegistrar::GetSweepstakesNode(const std::string& id)
{
    for (int index = 0; index < GetSweepstakesCount(); ++index)
        if (CurrentSweepstakesConfig->sweepstakes[index].id == id)
            return CurrentSweepstakesConfig->sweepstakes[index];
    return {};
}

std::optional<std::vector<std::string>> SweepstakesRegistrar::GetActiveSweepstakesIds()
{
    // Empty means that there are no sweepstakes at all; an empty list means that there are some,
    // but none is marked active.
    if (GetSweepstakesCount() == 0)
        return {};
    std::vector<std::string> ids;
    for (const SweepstakesData& sweepstake : CurrentSweepstakesConfig->sweepstakes)
        if (sweepstake.active)
            ids.push_back(sweepstake.id);
    return ids;
}

bool SweepstakesRegistrar::HasActiveSweepstakesIds()
{
    const auto ids = GetActiveSweepstakesIds();
    return ids && !ids->empty();
}

bool SweepstakesRegistrar::IsRunning(const std::string& id)
{
    const auto one = GetSweepstakesNode(id);
    // Stricter than the active mark in the configuration: here the status itself has to be Active.
    return one && one->GetStatus() == SweepstakesData::Status::Active;
}

bool SweepstakesRegistrar::IsAnyRunning()
{
    return std::ranges::any_of(GetActiveSweepstakesIds().value_or(std::vector<std::string>()), IsRunning);
}

bool SweepstakesRegistrar::DisplayHomeIcon()
{
    return Instance && CurrentSweepstakesConfig && CurrentSweepstakesConfig->display_home_icon &&
           HasActiveSweepstakesIds();
}

bool SweepstakesRegistrar::DisplayComingSoon()
{
    return Instance && CurrentSweepstakesConfig && CurrentSweepstakesConfig->display_coming_soon;
}

// Taking part

bool SweepstakesRegistrar::IsRegistered()
{
    return !Preferences::GetText(REGISTRATION_TOKEN).empty();
}

bool SweepstakesRegistrar::RegisterEmail(const std::string& email)
{
    if (!IsEmailAddress(email))
        return false;
    // Stored as typed, with a name and blanks if there were any. Any text here that isn't empty
    // counts as registered.
    Preferences::SetText(REGISTRATION_TOKEN, email);
    return true;
}

void SweepstakesRegistrar::InvalidateRegistration()
{
    Preferences::SetText(REGISTRATION_TOKEN, "");
}

void SweepstakesRegistrar::SendAllSweepstakesEntries()
{
    if (!IsRegistered())
        return;
    for (int index = 0; index < GetSweepstakesCount(); ++index)
    {
        const auto sweepstake = GetSweepstakesNode(index);
        SendSweepstakesEntry(&*sweepstake);
    }
}

void SweepstakesRegistrar::SendSweepstakesEntry(const std::string& sweepstakesId)
{
    if (const auto sweepstake = GetSweepstakesNode(sweepstakesId))
        SendSweepstakesEntry(&*sweepstake);
}

void SweepstakesRegistrar::SendSweepstakesEntry(const SweepstakesData* sweepstake)
{
    // Plays count only while the sweepstake runs and the player is registered; earlier ones aren't
    // made up for.
    if (!sweepstake || sweepstake->GetStatus() != SweepstakesData::Status::Active || !IsRegistered())
        return;
    if (sweepstake->plays_per_submit == 1)
        EarnEntry(sweepstake->id);
    else
    {
        const std::string key = TRY_COUNTER_TOKEN_PREFIX + sweepstake->id;
        // A value of 0 or less counts as 1, so each play then earns an entry.
        const int needed = std::max(1, sweepstake->plays_per_submit);
        int plays = Preferences::GetInteger(key) + 1;
        if (plays >= needed)
        {
            EarnEntry(sweepstake->id);
            // With 3 plays needed and 2 stored, this play makes 3, earns an entry and stores 0. If
            // the number was lowered from 5 to 3 while 4 were stored, this play makes 5, earns one
            // entry and carries 2 over.
            plays -= needed;
        }
        Preferences::SetInteger(key, plays);
    }
    Preferences::Save();
}

// What the player has seen

SweepstakesSaveData& SweepstakesRegistrar::GetSweepstakesData()
{
    if (!Data)
        Data.emplace();
    return *Data;
}

void SweepstakesRegistrar::LoadData()
{
    SweepstakesSaveData read;
    Json::Read(Preferences::GetText(SWEEPSTAKES_DATA), read);
    // Set even if nothing could be read, so SetSweepstakesPopupShown, which needs Data, works
    // after this.
    Data = std::move(read);
}

void SweepstakesRegistrar::SaveData()
{
    Preferences::SetText(SWEEPSTAKES_DATA, Json::Write(GetSweepstakesData()));
}

std::vector<std::string> SweepstakesRegistrar::GetSweepstakesSeen()
{
    return Data ? Data->SweepstakesSeen : std::vector<std::string>();
}

bool SweepstakesRegistrar::GetSweepstakeSeen(const std::string& name)
{
    return !name.empty() && Contains(GetSweepstakesSeen(), name);
}

void SweepstakesRegistrar::SetSweepstakesSeen(const std::vector<std::string>& list)
{
    // An empty list is ignored, so a moment without a configuration doesn't wipe what has been
    // seen.
    if (list.empty())
        return;
    // Replaces the list instead of adding to it: after {A, B}, a call with {B, C} leaves {B, C},
    // so A would count as new if it ran again.
    GetSweepstakesData().SweepstakesSeen = list;
    SaveData();
}

int SweepstakesRegistrar::GetNumNewSweepstakes()
{
    const auto ids = GetActiveSweepstakesIds();
    const auto isNew = [](const std::string& id) { return IsRunning(id) && !GetSweepstakeSeen(id); };
    return ids ? static_cast<int>(std::ranges::count_if(*ids, isNew)) : 0;
}

bool SweepstakesRegistrar::GetSweepstakesPopupShown(const std::string& name)
{
    return Data && Contains(Data->SweepstakesPopupsShown, name);
}

void SweepstakesRegistrar::SetSweepstakesPopupShown(const std::string& name)
{
    if (name.empty() || !Data)
        return;
    Data->SweepstakesPopupsShown.push_back(name);
    SaveData();
}

// Pictures

namespace
{
// Without an address, the pictures that came with the game.
void ShowOwnPicture(const std::string& imageName, DownloadedImage& widget)
{
    // Cuts only the last extension: "prize.v2.png" becomes "sweepstakes/prize.v2". A name without
    // a dot stays whole, as rfind then gives npos.
    widget.SetSprite("sweepstakes/" + imageName.substr(0, imageName.rfind('.')));
    widget.GetObject().SetActive(static_cast<bool>(widget.Sprite));
}

// The parameters are taken by value because they are used again after the wait, when the caller's
// own may be gone.
Task<> Download(std::string address, Ref<DownloadedImage> widget)
{
    HttpRequest request;
    request.Address = address;
    // Marks the latest wish for this widget. If A is asked for and then B, the answer for A finds
    // B here and is dropped.
    widget->Wanted = address;
    bool isThere = false;
    std::string problem = "it is no picture";
    try
    {
        const HttpAnswer answer = co_await HttpClient::Send(std::move(request));
        // The order matters: the widget may have been destroyed during the wait, and SetFile comes
        // last so that an outdated or failed answer can't change the picture.
        isThere = widget && widget->Wanted == address && answer.IsGood() && widget->SetFile(answer.Body);
    }
    catch (const std::exception& error)
    {
        problem = error.what();
    }
    // Also reached after an exception, so the widget is checked again before it is touched. An
    // outdated download ends without a warning and leaves the widget to the newer one.
    if (!widget || widget->Wanted != address)
        co_return;
    if (!isThere)
        Log::Warning("A picture of the sweepstakes can't be shown: {}", problem);
    widget->Tint = Color{};
    widget->GetObject().SetActive(isThere);
}
}

void SweepstakesRegistrar::ApplyImageToWidget(const std::string& imageName, DownloadedImage* widget)
{
    // An empty name leaves the widget as it is, neither hidden nor changed.
    if (!Instance || imageName.empty() || !widget)
        return;
    const std::string address = Settings::Get("sweepstakes", "Address");
    if (address.empty())
        return ShowOwnPicture(imageName, *widget);
    // The parts are joined without a separator, so the configured address has to end with its own.
    // The name is escaped because it becomes a query value, where a "&" would end it.
    Download(address + "release_by_badge/LiveData/entry_by_path/content/?path=" + HttpClient::Escape(imageName),
             widget);
}
