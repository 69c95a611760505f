/*
 * Describes the player's record once, as lists of fields, and makes the code for it by macros.
 * RECORD_OF expands a list three times: into the members of a struct, into its table of JSON
 * names, and into VisitPlaces, which calls a visitor with each member and its place in the
 * preferences. The type of the place tells the visitor how the value is kept. The same lists also
 * serve to find the fields that came later, so that records written before them can still be
 * recognised.
 */
#pragma once

#include "game/backend/CopyMark.h"
#include "game/common/cloud/IAuthenticationService.h"
#include "game/common/json/Legible.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/shop/purchases/PaidOrders.h"
#include "game/events/manager/EventRunCountSaveData.h"
#include "game/title/progression/StatDescriptions.h"

// The player's record as the server keeps it. Each line below is a field: its type, its name in the record, and where the
// device keeps the same value. Members, JSON and the way from and to the preferences all come from these lists.
namespace PlayerRecord
{
struct Elsewhere // the progression knows how it is made and taken over
{
};
struct Parts // a record with places of its own
{
};
struct Moment // a date as text, "0" for never
{
    // The name of the preference, wrapped in a type of its own. The member is a std::string like
    // OneTimePurchases, so only the type of the place tells a visitor that this text is a date.
    std::string Key;
};
struct Written // a record or a list, as JSON
{
    std::string Key;
};
}

// FIELD stands for a macro that the user of the list passes in: with RECORD_MEMBER the first line
// becomes int NumBoost1{};. The keys are a common stem and a number, so NumBoost2 is kept under
// NUM_BOOST followed by 2. The debug menu puts its keys together in the same way, and the two must
// agree.
#define INVENTORY_FIELDS(FIELD)                                                                                        \
    FIELD(int, NumBoost1, Common::StatDescriptions::NUM_BOOST + "1")                                                   \
    FIELD(int, NumBoost2, Common::StatDescriptions::NUM_BOOST + "2")                                                   \
    FIELD(int, NumBoost3, Common::StatDescriptions::NUM_BOOST + "3")                                                   \
    FIELD(int, NumPowerup1, Common::StatDescriptions::NUM_POWERUP + "1")                                               \
    FIELD(int, NumPowerup2, Common::StatDescriptions::NUM_POWERUP + "2")                                               \
    FIELD(int, NumPowerup3, Common::StatDescriptions::NUM_POWERUP + "3")                                               \
    FIELD(int, NumPowerup4, Common::StatDescriptions::NUM_POWERUP + "4")                                               \
    FIELD(int, UnlockedBoost1, Common::StatDescriptions::UNLOCKED_BOOST + "1")                                         \
    FIELD(int, UnlockedBoost2, Common::StatDescriptions::UNLOCKED_BOOST + "2")                                         \
    FIELD(int, UnlockedBoost3, Common::StatDescriptions::UNLOCKED_BOOST + "3")                                         \
    FIELD(int, UnlockedPowerup1, Common::StatDescriptions::UNLOCKED_POWERUP + "1")                                     \
    FIELD(int, UnlockedPowerup2, Common::StatDescriptions::UNLOCKED_POWERUP + "2")                                     \
    FIELD(int, UnlockedPowerup3, Common::StatDescriptions::UNLOCKED_POWERUP + "3")                                     \
    FIELD(int, UnlockedPowerup4, Common::StatDescriptions::UNLOCKED_POWERUP + "4")                                     \
    FIELD(std::string, InfiniteBoostEndTime1, Moment{Common::StatDescriptions::INFINITE_BOOST_END_TIME + "1"})         \
    FIELD(std::string, InfiniteBoostEndTime2, Moment{Common::StatDescriptions::INFINITE_BOOST_END_TIME + "2"})         \
    FIELD(std::string, InfiniteBoostEndTime3, Moment{Common::StatDescriptions::INFINITE_BOOST_END_TIME + "3"})         \
    FIELD(std::string, InfinitePowerupEndTime1, Moment{Common::StatDescriptions::INFINITE_POWERUP_END_TIME + "1"})     \
    FIELD(std::string, InfinitePowerupEndTime2, Moment{Common::StatDescriptions::INFINITE_POWERUP_END_TIME + "2"})     \
    FIELD(std::string, InfinitePowerupEndTime3, Moment{Common::StatDescriptions::INFINITE_POWERUP_END_TIME + "3"})     \
    FIELD(std::string, InfinitePowerupEndTime4, Moment{Common::StatDescriptions::INFINITE_POWERUP_END_TIME + "4"})

// Two namespaces called StatDescriptions meet here, Common's and the title's own. The leading ::
// names the title's. TotalLevelsWon is what ZQTNakamaDataManager compares when the server's record
// has passed the last level and the device plays random ones.
#define JAM_SESSION_FIELDS(FIELD)                                                                                      \
    FIELD(int, RandomLevel, Common::StatDescriptions::RANDOM_LEVEL)                                                    \
    FIELD(int, Match3StartedRandomMode, "Match3_" + Common::StatDescriptions::STARTED_RANDOM_MODE)                     \
    FIELD(int, PreviousLevelsCompleted, ::StatDescriptions::PREVIOUS_JAM_SESSION_LEVELS_COMPLETED)                     \
    FIELD(int, LevelsCompleted, ::StatDescriptions::JAM_SESSION_LEVELS_COMPLETED)                                      \
    FIELD(int, TotalLevelsWon, ::StatDescriptions::JAM_SESSION_TOTAL_LEVELS_WON)

// A new field of the player's record joins this list, on top. No copy must look changed by an update of the game, so these
// count only once they hold something. The lists above, and all that the record holds, stay as they are.
#define LATER_PLAYER_FIELDS(FIELD)                                                                                     \
    FIELD(std::string, DeletedAccounts, Common::CopyMark::DELETED_KEY)                                                 \
    FIELD(std::vector<ZQTModeLevels>, OtherModes, Elsewhere{})

// CurrentLevel is the level that comes next: after 10 completed levels it is 11, and 0 means that
// none was read. The later fields must stay in front of CopyName, because GetOwnChanges cuts them
// out of the JSON together with the comma that follows them. JamSessionData has :: before its type
// since the member bears the same name, and C++ doesn't let a name change its meaning within a
// struct.
#define PLAYER_FIELDS(FIELD)                                                                                           \
    FIELD(int, CurrentLevel, Elsewhere{})                                                                              \
    FIELD(int, NumStars, Common::StatDescriptions::NUM_STARS)                                                          \
    FIELD(int, NumCoins, Common::StatDescriptions::NUM_COINS)                                                          \
    FIELD(int, NumsLives, Common::StatDescriptions::NUM_LIVES)                                                         \
    FIELD(std::string, LivesRegenStartTime, Moment{Common::StatDescriptions::LIVES_REGEN_START_TIME})                  \
    FIELD(std::string, OneTimePurchases, Common::StatDescriptions::ONE_TIME_PURCHASES)                                 \
    FIELD(std::string, ReferAFriendTime, Moment{Common::StatDescriptions::REFER_A_FRIEND_TIME})                        \
    FIELD(ZQTInventoryData, InventoryData, Parts{})                                                                    \
    FIELD(int, BonusWinStreak, Common::StatDescriptions::BONUS_WIN_STREAK)                                             \
    FIELD(int, TotalWinStreak, Common::StatDescriptions::TOTAL_WIN_STREAK)                                             \
    FIELD(std::string, X2MultiplierEndTime, Moment{Common::StatDescriptions::X2_MULTIPLIER_END_TIME})                  \
    FIELD(::JamSessionData, JamSessionData, Parts{})                                                                   \
    FIELD(int, CurrentAreaIndex, Common::StatDescriptions::CURRENT_AREA_INDEX)                                         \
    FIELD(std::vector<ZQTAreaData>, AreaDatas, Elsewhere{})                                                            \
    FIELD(std::string, CompletedTutorials, Elsewhere{})                                                                \
    FIELD(Common::LinkedAuthTypes, LinkedAuthTypes, Elsewhere{})                                                       \
    FIELD(std::string, InfiniteLivesEndTime, Moment{Common::StatDescriptions::INFINITE_LIVES_END_TIME})                \
    FIELD(std::vector<Common::PaidOrder>, PaidOrders, Written{Common::PaidOrders::PAID_ORDERS})                        \
    FIELD(Common::EventIAPResultsSaveData, EventPurchases,                                                             \
          Written{Common::EventIAPResultsSaveData::EVENT_IAP_RESULTS})                                                 \
    LATER_PLAYER_FIELDS(FIELD)                                                                                         \
    FIELD(std::string, CopyName, Common::CopyMark::NAME_KEY)                                                           \
    FIELD(int, CopyNumber, Common::CopyMark::NUMBER_KEY)                                                               \
    FIELD(std::string, CopyOwner, Common::CopyMark::OWNER_KEY)

// The empty braces set numbers to 0 and leave texts and lists empty. A record made without data
// thus has CurrentLevel 0, which FromJson takes for no record.
#define RECORD_MEMBER(type, name, place) type name{};
#define RECORD_ENTRY(type, name, place) FIELD_ENTRY(false, name)
// The place is written out inside VisitPlaces, where the namespace PlayerRecord is open. That is
// why the lists can say Moment or Elsewhere without a prefix.
#define RECORD_VISIT(type, name, place) visit(name, place);
// Turns the member's name into text and drops the place: OtherModes becomes visit("OtherModes",
// OtherModes);. The text is also the field's name in the JSON, and GetOwnChanges searches for it
// there.
#define RECORD_NAME(type, name, place) visit(#name, name);
// Belongs inside a struct, as it declares members and member templates. LIST is the bare name of a
// list, to which each expansion gives another macro. A field added to a list therefore gets its
// member, its JSON name and its place together, and none can be forgotten. VisitPlaces isn't
// const: a visitor may fill the members as well as read them.
#define RECORD_OF(LIST)                                                                                                \
    LIST(RECORD_MEMBER)                                                                                                \
    template <class Self>                                                                                              \
    static void NameFields(FieldTable& table)                                                                          \
    {                                                                                                                  \
        table.Add({LIST(RECORD_ENTRY)});                                                                               \
    }                                                                                                                  \
    template <class Visitor>                                                                                           \
    void VisitPlaces(const Visitor& visit)                                                                             \
    {                                                                                                                  \
        using namespace PlayerRecord;                                                                                  \
        LIST(RECORD_VISIT)                                                                                             \
    }

// Stands in the player's record as one field with the place Parts. Its members have their keys
// from its own list, so a visitor reaches them by calling VisitPlaces on this part.
struct ZQTInventoryData
{
    RECORD_OF(INVENTORY_FIELDS)
};

// Equality of two player's records leaves this whole part out. A change in here alone doesn't make
// them differ, but CompareWith still looks at TotalLevelsWon.
struct JamSessionData
{
    RECORD_OF(JAM_SESSION_FIELDS)
};

// One entry of AreaDatas. It uses FIELDS and not RECORD_OF because it has only JSON names: the
// list as a whole is marked Elsewhere, so no entry has a preference of its own.
struct ZQTAreaData
{
    int AreaIndex = 0;
    bool AreaRewardGiven = false;
    FIELDS(AreaIndex, AreaRewardGiven)
};

struct ZQTModeLevels
{
    std::string GameMode;
    int LevelsCompleted = 0;
    FIELDS(GameMode, LevelsCompleted)
};

// The members begin with those of PLAYER_FIELDS, in the order of that list.
struct VelmoraTalesMetaData
{
    RECORD_OF(PLAYER_FIELDS)

    template <class Visitor>
    void VisitLater(const Visitor& visit)
    {
        // Goes from the top of the list down, the newest field first. GetEarlierRecords depends on
        // this order: it empties one field after the other, and so gets the records as they were
        // before each field was added.
        LATER_PLAYER_FIELDS(RECORD_NAME)
    }

    // Written by a version of the game that knew nothing of what follows LinkedAuthTypes.
    bool IsOfEarlierVersion() const { return CopyName.empty() && InfiniteLivesEndTime.empty(); }

    // Some fields make no difference: they reach the server with the next change that does.
    bool operator==(const VelmoraTalesMetaData& other) const;
    // What can't be read stays as the device has it. None when it tells no level: then it is nobody's record.
    static std::optional<VelmoraTalesMetaData> FromJson(const std::string& json, const VelmoraTalesMetaData& own);
    // For texts that are only judged or compared. What can't be read in a partly legible one gets
    // empty values here, where taking it over needs the device's record as the second argument.
    static std::optional<VelmoraTalesMetaData> FromJson(const std::string& json) { return FromJson(json, {}); }
    // Tells how much of a text can be read, but gives Nothing whenever it has no level of at least
    // 1. A text with NumCoins 5 and no CurrentLevel is Nothing, though each word of it is legible.
    static Common::Legible GetLegible(const std::string& json);
};
