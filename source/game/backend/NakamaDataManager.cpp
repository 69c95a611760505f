/*
 * Brings the player's copy on the device and the one on the server together after a start or a
 * reload. Load notes what a game update changed, then LoadDataAsync reads the server's objects, or
 * uses those that Fetch has read beforehand, and hands them to Settle. Settle compares both sides
 * by versions, marks, checksums and times, applies the copy that holds through the subscribers,
 * and ends by saving or by noting that both sides agree. Versions, sums and change times live in
 * the preferences, so they outlast a run. A load that comes at a bad moment is kept in
 * _postponedLoad, and Update starts it again later.
 */
#include "NakamaDataManager.h"

#include "CopyMark.h"
#include "NakamaConstants.h"
#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/core/Checksum.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/utilities/Utilities.h"

#include <fmt/format.h>
#include <algorithm>
#include <charconv>

namespace QuorvNakama
{
using Common::CopyMark;

namespace
{
constexpr const char* LAST_CLOUD_SAVE_UPDATE_TIME = "LAST_{}_{}_CLOUD_SAVE_UPDATE_TIME"; // when the player changed it
constexpr const char* PlayerKey = "STATS";                                               // whose record decides for all
}

void NakamaDataManager::OnCreated()
{
    _hub = Get<NakamaHandler>();
    _isDeviceDamaged = Preferences::GetDamage() == Preferences::Damage::Lost;
    // Written only where the key is missing, so an owner noted later is not overwritten by the
    // next start.
    if (!Preferences::Has(CopyMark::OWNER_KEY)) // earlier versions didn't note it
        CopyMark::SetOwner(Common::CopyOwner(Preferences::GetText(NakamaConstants::ThirdPartyUserKey)));
}

void NakamaDataManager::SubscribeToIO(Common::ICloudIOServiceSubscriber* subscriber)
{
    const std::string key = Utilities::ToUpper(subscriber->GetSubscriberKey());
    // A key that already finds a subscriber keeps it, and the later one is ignored. Keys are
    // upper-cased here and in FindSubscriber, so "stats" and "STATS" are the same.
    if (!FindSubscriber(key))
        _subscribers.push_back({key, subscriber});
}

Common::ICloudIOServiceSubscriber* NakamaDataManager::FindSubscriber(const std::string& key) const
{
    const auto found = std::ranges::find(_subscribers, Utilities::ToUpper(key), &Subscription::Key);
    return found == _subscribers.end() ? nullptr : found->Subscriber.Get();
}

bool NakamaDataManager::IsConnected() const
{
    return _hub && _hub->IsConnectedToAccount();
}

std::string NakamaDataManager::GetUserId() const
{
    // Needs a session. LoadDataAsync therefore asks IsConnected before it goes on to anything that
    // calls this.
    return _hub->GetConnection().Session->UserId;
}

bool NakamaDataManager::IsNamed() const
{
    const auto& account = _hub->GetConnection().Account;
    return account && account->IsNamed();
}

bool NakamaDataManager::IsOwnAccount() const
{
    // An empty account means that none has been noted yet, and then the copy counts as belonging
    // to whoever is signed in.
    const std::string account = CopyMark::GetAccount();
    return account.empty() || account == GetUserId();
}

Common::ICloudIOService::Infos NakamaDataManager::GetCopy() const
{
    // Two passes over the subscribers put the player's records ahead of the others, whatever the
    // order of subscribing. Callers rely on that when they take front() as the player's record.
    // Subscribers that are gone and infos that aren't valid are left out, so the result can be
    // empty.
    Infos copy;
    for (const bool isPlayer : {true, false})
        for (const Subscription& one : _subscribers)
            if (one.Subscriber && (one.Key == PlayerKey) == isPlayer)
                std::ranges::copy_if(one.Subscriber->GetStorageObjectInfos(true, false), std::back_inserter(copy),
                                     &Info::IsValid);
    return copy;
}

std::uint64_t NakamaDataManager::SumOf(const Infos& copy)
{
    Checksum sum;
    for (const Info& info : copy)
        sum.Add(info.Key + info.Data);
    return sum.Get();
}

// What the device remembers

std::string NakamaDataManager::GetVersion(const Info& info)
{
    // An object never seen on the server reads as NoVersion, which is what IsOnServer tests for.
    return Preferences::GetText(info.VersionKey, NoVersion);
}

void NakamaDataManager::SetVersion(const Info& info, const std::string& version)
{
    Preferences::SetText(info.VersionKey, version);
}

bool NakamaDataManager::IsOnServer(const Info& info)
{
    return GetVersion(info) != NoVersion;
}

std::string NakamaDataManager::GetUpdateTimeKey(const Info& info)
{
    // For a collection "A" and a key "B" this gives "LAST_A_B_CLOUD_SAVE_UPDATE_TIME".
    return fmt::format(fmt::runtime(LAST_CLOUD_SAVE_UPDATE_TIME), info.Collection, info.Key);
}

std::string NakamaDataManager::SumOfPlayer() const
{
    const Infos copy = GetCopy();
    return SumOfRecord(copy.empty() ? "" : copy.front().Data);
}

std::string NakamaDataManager::SumOfRecord(const std::string& record) const
{
    Checksum sum;
    // Only what GetOwnChanges leaves goes into the sum, so two records that differ just in what
    // changes by itself count as equal.
    sum.Add(GetOwnChanges(record));
    return std::to_string(sum.Get());
}

void NakamaDataManager::AgreeOn(const std::string& sumOfPlayer)
{
    // The noted sum moves along with the agreed one. Otherwise NoteChange would take a copy that
    // came from the server for a change by the player, and stamp it with the present time.
    Preferences::SetText(AgreedSumKey, sumOfPlayer);
    Preferences::SetText(NotedSumKey, sumOfPlayer);
}

// What an update of the game has added to the record the player had all along: his copy is none the later for it.
void NakamaDataManager::NoteUpdate()
{
    const Infos copy = GetCopy();
    const std::string noted = Preferences::GetText(NotedSumKey);
    const auto isNoted = [&](const std::string& record) { return SumOfRecord(record) == noted; };
    // If a record in an earlier form gives the noted sum, the player has changed nothing and only
    // the form is new. Then the sum is moved on and the time is left alone. If none does, the old
    // sum stays, so that NoteChange still finds the difference and notes a time.
    if (noted.empty() || (!copy.empty() && std::ranges::any_of(GetEarlierRecords(copy.front().Data), isNoted)))
        Preferences::SetText(NotedSumKey, SumOfPlayer());
}

void NakamaDataManager::NoteChange()
{
    const Infos copy = GetCopy();
    const std::string sum = SumOfPlayer();
    if (copy.empty() || Preferences::GetText(NotedSumKey) == sum)
        return;
    // The sum is replaced together with the time, so further calls return early until the record
    // changes again. The time is thus that of the change, not of the latest look.
    Preferences::SetText(NotedSumKey, sum);
    Preferences::SetText(GetUpdateTimeKey(copy.front()), Clock::GetUtcNow().ToText());
    // Real time is kept beside the date because GetSecondsLater can measure with it even if the
    // device's clock is set differently during this run.
    _changeTime = Clock::GetRealTime();
}

std::optional<DateTime> NakamaDataManager::ConvertStringToDateTime(const std::string& time)
{
    // Collects the first six runs of digits and skips whatever stands between them:
    // "2024-03-05T10:20:30.5Z" gives 2024, 3, 5, 10, 20, 30, and the fraction is never reached. A
    // run too large for an int leaves its 0 in place, while ptr still moves past the digits, so
    // the loop goes on.
    std::vector<int> numbers;
    const char* const end = time.data() + time.size();
    for (const char* place = time.data(); place != end && numbers.size() < 6;)
        if (std::isdigit(static_cast<unsigned char>(*place)))
            place = std::from_chars(place, end, numbers.emplace_back(0)).ptr;
        else
            ++place;
    // Days are only checked against 31 here. A 0, or the 30th of February, is left to the
    // comparison with the finished date below.
    if (numbers.size() < 6 || numbers[0] < 1 || numbers[0] > 9999 || numbers[1] < 1 || numbers[1] > 12 ||
        numbers[2] > 31 || numbers[3] > 23 || numbers[4] > 59 || numbers[5] > 59)
        return {};
    const DateTime date = DateTime::At(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]);
    if (date.GetParts().Day != numbers[2]) // there is no such day
        return {};
    return date;
}

// Loading

Task<> NakamaDataManager::Init()
{
    // A fresh token, so that a cancellation from before this start doesn't reach the saves that
    // follow it.
    _saveCancellation = {};
    return Load(LoadKind::Usual);
}

Task<> NakamaDataManager::ReloadDataAsync()
{
    return Load(LoadKind::Reload);
}

bool NakamaDataManager::IsDeleting() const
{
    return _hub->AuthenticationService->GetAuthStatus() == Common::AuthStatus::DELETING;
}

Task<> NakamaDataManager::Load(LoadKind kind)
{
    _isLoaded = false;
    if (Common::ProgressionHandler::Exists())
        NoteUpdate();
    try
    {
        co_await LoadDataAsync({}, kind == LoadKind::Reload);
    }
    catch (const std::exception& error)
    {
        // A failure ends here and the load still counts as finished, so the game goes on with what
        // the device holds.
        NakamaLogger::LogFailure(LogParts::DataManager, "Error loading: ", error);
    }
    _isLoaded = true;
    // A postponed load announces nothing. Update repeats it with the same kind, and that run makes
    // the calls below.
    if (_postponedLoad || IsDeleting())
        co_return;
    if (kind == LoadKind::Reload)
        OnReloadDataComplete();
    else if (_hasPulled)
        OnDataPulled();
    if (std::exchange(_wasAhead, false))
        OnDeviceAhead();
}

// Whatever the subscribers named, everything is loaded: it is one copy.
Task<> NakamaDataManager::LoadDataAsync(Keys, bool isReload)
{
    const LoadKind kind = isReload ? LoadKind::Reload : LoadKind::Usual;
    _hasPulled = false;
    _postponedLoad.reset();
    const std::optional<ServerSession>& session = _hub->GetConnection().Session;
    // Whoever finds his own game here gets what the server has by now.
    const bool isFetched = _fetched && session && session->RefreshToken == _fetched->RefreshToken &&
                           CopyMark::GetAccount() != session->UserId;
    if (isFetched) // whichever look for the server has failed since
        _hub->OnlineStatus = Common::CloudServiceHandler::OnlineState::ONLINE;
    else if (isReload)
        co_await _hub->RunConnectionCheckAsync(false, this, {}, {}, {}, true);
    // Without the progression or an account there is nothing to compare. _hasPulled is already
    // false, so Load won't report a copy as taken over.
    if (!Common::ProgressionHandler::Exists() || !IsConnected())
        co_return;
    if (!CanTakeOver())
    {
        _postponedLoad = kind;
        co_return;
    }
    const NakamaGameConnection connection = _hub->GetConnection(); // deleting his account, the player may leave it
    const Infos asked = GetCopy();
    // Emptied as it is read, so what Fetch found serves one load at most and can't come back as
    // old data in a later one.
    const std::optional<Fetched> fetched = std::exchange(_fetched, {});
    // If Fetch asked for three records and an event has since made them four, its answer lacks
    // one, and everything is read again.
    const bool isWhole = isFetched && fetched->Asked == asked.size();
    Objects objects;
    try
    {
        co_await FindLogins();
        const Task<Objects> reading = isWhole ? Task<Objects>::Of(fetched->Found) : Read(connection, asked);
        objects = co_await reading;
    }
    catch (const std::exception& error)
    {
        // What is known of the server's copy stays: the next save finds out whether it still holds.
        NakamaLogger::LogFailure(LogParts::DataManager, "Error reading objects: ", error);
        co_return;
    }
    // Meanwhile a level may have begun, the player have come to another account, or another event to the game.
    if (CanTakeOver() && IsConnected() && GetUserId() == connection.Session->UserId && GetCopy().size() == asked.size())
        co_await Settle(objects);
    else
        _postponedLoad = kind;
}

void NakamaDataManager::Update()
{
    // The wish is cleared before Load starts, so the next frames don't start it a second time.
    // Load sets it again if the moment turns out to be wrong after all.
    if (_postponedLoad && IsConnected() && CanTakeOver())
        Load(*std::exchange(_postponedLoad, {}));
    if (Clock::GetRealTime() >= _nextLook)
        SaveChanges();
}

Task<> NakamaDataManager::Fetch(ServerSession session)
{
    NakamaGameConnection connection = _hub->GetConnection();
    // The given session goes into a local copy of the connection, so the hub's own stays as it is.
    // The token and the count are stored with the result for LoadDataAsync to check. If reading
    // throws, _fetched keeps its earlier value.
    connection.Session = session;
    const Infos asked = GetCopy();
    const Objects found = co_await Read(connection, asked);
    _fetched = {session.RefreshToken, asked.size(), found};
}

Task<std::vector<StorageObject>> NakamaDataManager::Read(NakamaGameConnection connection, Infos copy)
{
    std::vector<StorageId> ids;
    for (const Info& info : copy)
        ids.push_back({info.Collection, info.Key, connection.Session->UserId});
    return connection.Client->ReadStorage(*connection.Session, ids);
}

const StorageObject* NakamaDataManager::Find(const Objects& objects, const Info& info)
{
    const auto found = std::ranges::find_if(objects, [&](const StorageObject& one)
                                            { return info.IsSamePlace(one.Collection, one.Key); });
    return found == objects.end() ? nullptr : &*found;
}

std::string NakamaDataManager::GetData(const StorageObject* object)
{
    // A missing object and one holding NoData both come out as "", so callers have a single case
    // for "nothing there".
    return object && object->Value != NoData ? object->Value : "";
}

// Up to the save at its end all of this happens within one frame, and so reaches the device whole or not at all.
Task<> NakamaDataManager::Settle(Objects objects)
{
    // Everything below takes front() as the player's record, which an empty copy doesn't have.
    if (GetCopy().empty())
        co_return;
    const TwoCopies::Player ofDevice = MeetAccount(Find(objects, GetCopy().front()));
    const bool isOthers = ofDevice == TwoCopies::Player::NamedAnother;
    // Read again after MeetAccount, so that the comparisons see whatever that call has left on the
    // device. From here on it is a snapshot: Take changes what the subscribers hold, not this.
    const Infos copy = GetCopy();
    const Info& player = copy.front();
    const StorageObject* const remote = Find(objects, player);
    // Must come before any Take, while the device's data and the server's are both still as they
    // were found.
    const bool isOdd = KeepOddOnes(copy, objects);
    const bool isSame = std::ranges::all_of(copy, [&](const Info& info) { return IsSame(info, objects); });
    // Must come before TakeRecords and BeginAnew. TakeRecords notes the versions just read and
    // clears _isDeviceDamaged; after that IsKnown would find every remote version equal to the
    // remembered one, and no change by another device would be noticed.
    const TwoCopies copies = Compare(ofDevice, player, remote);
    const bool isConflict = copies.HasAccountChanged && !IsSame(player, objects);
    const Copy choice = ChooseCopy(copies);

    // Take stands last because it writes: it runs only if the account's copy was chosen and
    // something differs. If it fails, isTaken is false and the device's copy is treated as the one
    // that holds.
    const bool isTaken = choice == Copy::OfAccount && !isSame && Take(player, remote->Value);
    _hasPulled = isTaken || (isOthers && IsNamed());
    const bool mayLackEvents = ofDevice == TwoCopies::Player::Accounts && remote && IsOfEarlierVersion(player, *remote);
    TakeRecords(copy, objects, isTaken, isTaken && !mayLackEvents);
    const bool isNewAccount = CopyMark::GetAccount() != GetUserId();
    // Without an agreed sum, Compare can't mistake the device's record for one that this account
    // already has.
    if (isNewAccount && !isTaken) // the copy is news to it, until it has arrived there
        Preferences::Delete(AgreedSumKey);
    if (isNewAccount || isTaken)
        CopyMark::BeginAnew(GetUserId());
    if (IsNamed())
        CopyMark::SetOwner(Common::CopyOwner(*_hub->GetConnection().Account));

    // A copy that the device has had, and has replaced, holds nothing that it lacks: only what is of who was here before.
    const bool mayLackSome = !isOthers && remote && (isTaken || copies.HasAccountChanged);
    // The record that lost is offered to the one that holds. After a Take, player.Data is still
    // the replaced record, because the snapshot is older.
    const bool hasAdded = mayLackSome && AddMissing(isTaken ? player.Data : remote->Value);
    if (isOthers && choice == Copy::OfAccount)
        OnPlayerExchanged();
    else if (choice == Copy::OfNewPlayer || (isConflict && !isOthers))
        OnConflictSettled(choice);
    _sumOnServer.reset();
    // Load turns this into OnDeviceAhead. Agree sets it as well when a save was needed.
    _wasAhead = !remote;
    // After a take-over only what AddMissing put in has to be sent. Otherwise any difference must
    // be, and so must a copy that was another player's. If both sides match, nothing was odd and
    // the player is the same, there is no save.
    const bool mustSave = isOdd || (isTaken ? hasAdded : !isSame || isOthers);
    if (remote)
        co_await Agree(mustSave);
}

// Earlier versions of the game saved events apart: what such a copy lacks of them may still be the player's.
bool NakamaDataManager::IsOfEarlierVersion(const Info& player, const StorageObject& remote)
{
    const bool wasUpdated = CopyMark::Of(player.Data).IsOfEarlierVersion() && IsOnServer(player);
    return wasUpdated || CopyMark::Of(remote.Value).IsOfEarlierVersion();
}

// Those of the events; the player's own has been.
void NakamaDataManager::TakeRecords(const Infos& copy, const Objects& objects, bool isTaken, bool replacesAll)
{
    for (const Info& info : copy)
    {
        const StorageObject* const object = Find(objects, info);
        const std::string data = GetData(object);
        // An event's record is replaced along with the player's, or on its own if the device's is
        // damaged. If the server has nothing for it, replacesAll decides: true clears the event,
        // false writes the device's own data back. That is also the way out when the server's data
        // can't be used.
        const bool isWanted = &info != &copy.front() && (isTaken || info.IsDamaged);
        if (isWanted && ((data.empty() && !replacesAll) || !Take(info, data)))
            Take(info, info.Data);
        // Noted for each record, taken or not, since the next Compare measures the server's
        // version against it.
        SetVersion(info, object ? object->Version : NoVersion);
    }
    _isDeviceDamaged = false;
}

Task<> NakamaDataManager::Agree(bool mustSave)
{
    if (mustSave)
    {
        // _isLoaded is still false at this point, so the save has to be marked as the load's own
        // to pass.
        const SaveWish own{.IsOfLoad = true};
        co_await Save(own);
        _wasAhead = true;
        co_return;
    }
    // Nothing needs sending, so the device's copy is also the server's, and its sums can stand for
    // both.
    _sumOnServer = SumOf(GetCopy());
    AgreeOn(SumOfPlayer());
}

// The device has had this copy, and has gone on since.
bool NakamaDataManager::IsKnown(const Info& player, const StorageObject& remote) const
{
    // Remembered versions are stored without regard to the account, and a damaged device may have
    // lost them, so neither case can count as known.
    return IsOwnAccount() && !_isDeviceDamaged &&
           (remote.Version == GetVersion(player) || CopyMark::Of(remote.Value).IsOlderThan(CopyMark::OfDevice()));
}

TwoCopies NakamaDataManager::Compare(TwoCopies::Player ofDevice, const Info& player, const StorageObject* remote) const
{
    TwoCopies copies{.OfDevice = ofDevice, .IsAccountNamed = IsNamed(), .HasAccountCopy = remote != nullptr};
    // The remaining fields describe a comparison with the server's record, and keep their defaults
    // when there is none.
    if (!remote)
        return copies;
    const bool hasDeviceLost = CopyMark::Of(remote->Value).IsOfSameLine(CopyMark::OfDevice());
    const std::string agreed = Preferences::GetText(AgreedSumKey);
    const std::string sum = SumOfRecord(remote->Value);
    copies.HasDeviceChanged = !hasDeviceLost && agreed != SumOfPlayer();
    // Another device may have written the same again, with what changes by itself.
    const bool isOldNews = copies.HasDeviceChanged && (sum == agreed || sum == Preferences::GetText(SentSumKey));
    // If both sides agreed on sum 10, the device is now at 12 and the server's record still gives
    // 10, then only the device has changed, even if the server's version is a new one. The sent
    // sum does the same for a save that arrived while its answer got lost.
    copies.HasAccountChanged = !IsKnown(player, *remote) && !isOldNews;
    copies.DeviceLead = CompareWith(remote->Value);
    copies.DeviceLaterSeconds = GetSecondsLater(player, *remote);
    return copies;
}

// The device's clock may be wrong, and may have been set since. What has passed is right all the same.
double NakamaDataManager::GetSecondsLater(const Info& player, const StorageObject& remote) const
{
    const std::optional<DateTime> deviceTime = DateTime::FromText(Preferences::GetText(GetUpdateTimeKey(player)));
    const std::optional<DateTime> remoteTime = ConvertStringToDateTime(remote.UpdateTime);
    // 0 stands for "can't tell", here and for a change that seems to lie in the future.
    if (!deviceTime || !remoteTime)
        return 0;
    const TimeSpan sinceChange =
        _changeTime ? TimeSpan::FromSeconds(Clock::GetRealTime() - *_changeTime) : Clock::GetUtcNow() - *deviceTime;
    const bool isFromFuture = sinceChange < TimeSpan{};
    // Positive when the device's change is the later one. With the server's time at 12:00, a
    // change 10 minutes ago and a remote time of 11:30, it is 11:50 against 11:30, or 1200
    // seconds.
    return isFromFuture ? 0 : (_hub->GetServerTime() - sinceChange - *remoteTime).TotalSeconds();
}

bool NakamaDataManager::IsSame(const Info& info, const Objects& objects) const
{
    // If either side is empty they are the same only when both are. CompareData is asked just for
    // two records with content.
    const std::string data = GetData(Find(objects, info));
    return data.empty() || info.Data.empty()
               ? data == info.Data
               : FindSubscriber(info.SubscriberKey)->CompareData(info.Key, data, info.Data);
}

// Whatever can't be read of the server's copy leaves it with the next save. True when there is something.
bool NakamaDataManager::KeepOddOnes(const Infos& copy, const Objects& objects) const
{
    bool isOdd = false;
    for (const Info& info : copy)
    {
        const std::string data = GetData(Find(objects, info));
        const auto* const subscriber = FindSubscriber(info.SubscriberKey);
        if (data.empty() || subscriber->GetLegible(info.Key, data) == Common::Legible::Whole)
            continue;
        Common::KeepOriginal(info.Key, data);
        // Makes Settle save even if nothing else differs.
        isOdd = true;
    }
    return isOdd;
}

// False when that is no record: then the device's holds.
bool NakamaDataManager::Take(const Info& info, const std::string& data)
{
    try
    {
        // An exception from the subscriber is the sign that the data can't be used. It is turned
        // into false so that one bad record doesn't end the whole of Settle.
        FindSubscriber(info.SubscriberKey)->UpdateLocalSaveData(info.Key, data, true);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogError(LogParts::DataManager,
                               fmt::format("The server's {} can't be used: {}", info.Key, error.what()));
        return false;
    }
    return true;
}
}
