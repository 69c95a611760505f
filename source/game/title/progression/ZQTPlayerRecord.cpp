// The player's record for the server: made from what the device keeps, and taken over from another device.

#include "ZQTProgressionHandler.h"

#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/utilities/Sum.h"
#include "game/events/manager/EventManager.h"
#include "game/title/cloud/VelmoraTalesMetaData.h"
#include "game/tutorial/TutorialManager.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace
{
// Each holds what a new player has until it is read.
struct ReadPlaces
{
    // What the field already holds serves as the default, so a key that isn't stored leaves it
    // unchanged.
    void operator()(int& value, const std::string& key) const { value = Preferences::GetInteger(key, value); }
    void operator()(std::string& value, const std::string& key) const { value = Preferences::GetText(key, value); }
    void operator()(std::string& value, const PlayerRecord::Moment& place) const
    {
        // Unlike other text, a moment that isn't stored becomes "0", whatever the field held
        // before.
        value = Preferences::GetText(place.Key, "0");
    }
    template <class Value>
    void operator()(Value& value, const PlayerRecord::Written& place) const
    {
        // A value with structure is kept as JSON text under a single key.
        Json::Read(Preferences::GetText(place.Key), value);
    }
    template <class Record>
    void operator()(Record& record, PlayerRecord::Parts) const
    {
        // A record within the record shows its own places to the same visitor, to any depth.
        record.VisitPlaces(*this);
    }
    // Does nothing, as this value has no key here. The overload must exist so that VisitPlaces can
    // pass every kind of place.
    template <class Value>
    void operator()(Value&, PlayerRecord::Elsewhere) const
    {
    }
};

// The counterpart of ReadPlaces, with an overload for each of the same kinds of place. The two
// must agree on key and format, or a value written here won't be read back.
struct WritePlaces
{
    // A negative number is stored as 0, so -3 from a record doesn't reach the device.
    void operator()(int value, const std::string& key) const { Preferences::SetInteger(key, std::max(value, 0)); }
    void operator()(const std::string& value, const std::string& key) const { Preferences::SetText(key, value); }
    void operator()(const std::string& value, const PlayerRecord::Moment& place) const
    {
        Preferences::SetText(place.Key, value);
    }
    template <class Value>
    void operator()(const Value& value, const PlayerRecord::Written& place) const
    {
        Preferences::SetText(place.Key, Json::Write(value));
    }
    template <class Record>
    void operator()(Record& record, PlayerRecord::Parts) const
    {
        record.VisitPlaces(*this);
    }
    template <class Value>
    void operator()(Value&, PlayerRecord::Elsewhere) const
    {
    }
};

// Looks for a key among the record's places without reading any stored value. The answer goes out
// through a reference, as the call operator is const and returns nothing.
struct FindPlace
{
    const std::string& Wanted;
    bool& IsFound;

    template <class Value, class Place>
    void operator()(Value& value, const Place& place) const
    {
        // Chosen while compiling, because only some kinds of place have a Key. Parts are searched
        // in turn, Elsewhere has no key to compare, and |= keeps an earlier match.
        if constexpr (std::is_same_v<Place, std::string>)
            IsFound |= place == Wanted;
        else if constexpr (std::is_same_v<Place, PlayerRecord::Parts>)
            value.VisitPlaces(*this);
        else if constexpr (!std::is_same_v<Place, PlayerRecord::Elsewhere>)
            IsFound |= place.Key == Wanted;
    }
};

Common::IAuthenticationService* Accounts()
{
    Common::CloudServiceHandler* cloud = Common::CloudServiceHandler::Instance;
    // Null without a cloud service, so callers test the result before using it.
    return cloud ? cloud->AuthenticationService : nullptr;
}
}

VelmoraTalesMetaData ZQTProgressionHandler::GetLocalData() const
{
    VelmoraTalesMetaData record;
    record.NumStars = GetNumStars();
    record.NumCoins = GetNumCoins();
    record.NumsLives = GetNumLives();
    record.TotalWinStreak = GetTotalWinStreak();
    record.JamSessionData.RandomLevel = GetRandomLevel();
    // Comes after the numbers above, which stand unless a stored value replaces them.
    record.VisitPlaces(ReadPlaces{});

    // Coins on their way count: whoever takes over this record gets them at once.
    record.NumCoins = Common::Sum(record.NumCoins, GetInt(Common::StatDescriptions::PROMISED_COINS, 0));
    // The record names the level to play next: 12 completed levels give 13, and StoreRecord takes
    // the 1 off again.
    record.CurrentLevel = GetLevelsCompleted(StatDescriptions::GAME_MODE) + 1;
    // Modes without a completed level are left out, and so is the main mode, which CurrentLevel
    // already covers.
    for (const std::string& mode : _gameModes)
        if (const int levels = GetLevelsCompleted(mode); levels > 0 && mode != StatDescriptions::GAME_MODE)
            record.OtherModes.push_back({mode, levels});
    // Every area gets an entry, even when its reward hasn't been given, so the receiving device
    // can also take back a mark of its own.
    for (int area = 0; area < GetMaxAreas(); ++area)
        record.AreaDatas.push_back({area, GetAreaRewardGiven(area)});
    if (TutorialManager::Instance)
        record.CompletedTutorials = TutorialManager::Instance->GetAllTutorialsCompleted();
    if (Accounts())
        record.LinkedAuthTypes = Accounts()->GetLinkedAuthTypes();
    return record;
}

bool ZQTProgressionHandler::HasValueOfName(const std::string& key) const
{
    bool isFound = std::ranges::any_of(_gameModes, [&](const auto& mode) { return GetProgressKey(mode) == key; });
    // An empty record will do, since FindPlace looks only at the places and not at the values.
    VelmoraTalesMetaData().VisitPlaces(FindPlace{key, isFound});
    return isFound || key == TutorialManager::ALL_TUTORIALS_COMPLETED ||
           key.starts_with(StatDescriptions::AREA_REWARD_GIVEN);
}

// All within one frame, so that the device never keeps half of it.
void ZQTProgressionHandler::UpdateLocalData(VelmoraTalesMetaData record)
{
    // For the same player, these three are kept from the device, because storing an older record
    // would overwrite them with whatever it holds. Another player's record gets nothing from the
    // device.
    if (record.IsOfEarlierVersion() && !Common::CopyMark::IsOfAnotherPlayer())
    {
        const VelmoraTalesMetaData own = GetLocalData();
        record.InfiniteLivesEndTime = own.InfiniteLivesEndTime;
        record.PaidOrders = own.PaidOrders;
        record.EventPurchases = own.EventPurchases;
    }
    // A count beyond the session's length isn't taken over: with a length of 8, a record's 11
    // gives way to the device's own count, while 8 itself stands.
    if (record.JamSessionData.LevelsCompleted > GetJamSessionLength())
        record.JamSessionData.LevelsCompleted = GetJamSessionLevelsCompleted();
    StoreRecord(record);
    if (Accounts())
        Accounts()->SetLinkedAuthTypes(record.LinkedAuthTypes);
    // Comes last, so that those who are told of the new player find the new values in place.
    OnPlayerReplaced();
}

void ZQTProgressionHandler::StoreRecord(VelmoraTalesMetaData record)
{
    record.VisitPlaces(WritePlaces{});
    // Cleared first, because AddMissingLevels only raises: a device with 30 levels would otherwise
    // keep them over a record's 12.
    for (const std::string& mode : _gameModes)
        SetLevelsCompleted(mode, 0);
    AddMissingLevels(record);
    // AddMissingLevels passes over the main mode, so it is set here.
    SetLevelsCompleted(StatDescriptions::GAME_MODE, record.CurrentLevel - 1);
    for (const ZQTAreaData& area : record.AreaDatas)
        SetAreaRewardGiven(area.AreaIndex, area.AreaRewardGiven);
    // An empty list may just mean that the record was made without a TutorialManager, so it
    // doesn't erase what the device has.
    if (!record.CompletedTutorials.empty())
        Preferences::SetText(TutorialManager::ALL_TUTORIALS_COMPLETED, record.CompletedTutorials);
}

// Raises the levels of the other modes and never lowers them: with 5 on the device, a record's 9
// is taken and a 3 is not. Modes that aren't in _gameModes are ignored. Returns whether anything
// changed.
bool ZQTProgressionHandler::AddMissingLevels(const VelmoraTalesMetaData& record)
{
    bool isAdded = false;
    for (const ZQTModeLevels& other : record.OtherModes)
        if (other.GameMode != StatDescriptions::GAME_MODE && std::ranges::count(_gameModes, other.GameMode) > 0 &&
            other.LevelsCompleted > GetLevelsCompleted(other.GameMode))
        {
            SetLevelsCompleted(other.GameMode, other.LevelsCompleted);
            isAdded = true;
        }
    return isAdded;
}

// Clears what the former player left behind, then spreads the news. A record from GetLocalData
// already counts promised coins in NumCoins, so keeping the device's promise would add coins on
// top.
void ZQTProgressionHandler::OnPlayerReplaced()
{
    // What was still on its way belonged to the player that was here before.
    Preferences::Delete(Common::StatDescriptions::PROMISED_COINS);
    TakeBackWin();
    Preferences::Delete(Common::EventManager::LAST_GAME_EVENT_PROGRESS);
    // Emptied only for another player; the same player's runs stay.
    if (Common::EventManager::Instance && Common::CopyMark::IsOfAnotherPlayer())
        Common::EventManager::Instance->SetRuns({});
    // After the clearing above, so nobody who is told still sees the former player's leftovers.
    Common::KnowsPlayer::TellAll();
}
