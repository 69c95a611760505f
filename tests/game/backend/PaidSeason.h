/*
 * Plays a month of the season pass, a sale and a race through the game's own event classes, and
 * reckons from the bought products and the won levels what the player must own. The constructor
 * writes the event files, Start makes the event manager that reads them, and OpenMenu sets the
 * events running; the rest reaches them through that manager and so needs this order. Winning,
 * spending and taking gifts change the player's record, and FindMistake holds that record against
 * the sums. What has been won lies in the preferences and the progression handler, not in this
 * class, so it outlasts a restart of the game.
 */
#pragma once

#include "game/events/EventsTest.h"
#include "game/events/leaderboard/LeaderboardEventOrganizer.h"
#include "game/events/season/SeasonPassEventOrganizer.h"
#include "game/title/progression/ZQTProgressionHandler.h"

#include <fstream>
#include <sstream>

// A month in which each won level brings a gift, and a golden one with the season pass. From what a player has won and
// bought follows all that he must own.
class PaidSeason
{
public:
    // The pouch stands here twice, so a random pick takes it two times in seven. FindMistake
    // matches these names as text: a new product needs its share in the sums there.
    static constexpr const char* Products[] = {"coins_pouch", "coins_pouch",        "offer_welcome", "seasonpass",
                                               "lives_night", "event_lantern_fair", "member_pouch"};
    // Nights without losing lives are measured from this moment, and it lies within the year in
    // which the sale and the race run.
    static inline const DateTime FirstDay = DateTime::At(2030, 5, 17, 12);

    PaidSeason()
    {
        std::string steps;
        // Sixty equal steps with a goal of one, so that a won level finishes a step and earns one
        // gift on either track.
        for (int step = 0; step < Steps; ++step)
            steps += std::string(step ? ", " : "") + R"({ "_stepGoal": 1,
                "_stepRewards": [{ "EventReward": "Hammers", "RewardQuantity": 1 }],
                "_vipStepRewards": [{ "EventReward": "Shufflers", "RewardQuantity": 1 }] })";
        _files.WriteText("SeasonPass", R"({ "_eventDataType": "SeasonPassEventScriptableObject",
            "_eventID": "SeasonPass", "_startingDate": "01/2025", "_startingTimeUTC": "7:00 AM",
            "_repeatMonthlyIndefinitely": true, "_gameMode": "Match3", "_eventGoal": "CompleteLevels",
            "_eventSubType": "SeasonPass1", "_eventSteps": [)" +
                                           steps + "] }");
        // Only the first step has a product. Its sweeper is what FindMistake counts as a lantern,
        // while the life of the second step goes into no sum.
        _files.WriteText("LanternFair", R"({ "_eventDataType": "IAPSaleEventDataScriptableObject",
            "_eventID": "LanternFair", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "01/01/2031 12:00 AM",
            "_numStepsForCompletion": 2, "_eventSteps": [
                { "ProductID": "event_lantern_fair",
                  "_stepRewards": [{ "EventReward": "HorizontalSweepers", "RewardQuantity": 1 }] },
                { "_stepRewards": [{ "EventReward": "Lives", "RewardQuantity": 1 }] }] })");
        _files.WriteText("Race", R"({ "_eventDataType": "LeaderboardEventDataScriptableObject",
            "_eventID": "Race", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "01/01/2031 12:00 AM",
            "_modeType": "WIN_STREAK", "_leaderboardModeEventId": "Race_LeaderboardMode" })");
    }

    static void Start()
    {
        // The names must be those under which the constructor wrote the files. The manager has to
        // exist before Events() is first used, since that follows its Instance.
        Json::Read(R"({"_localEventFiles": ["SeasonPass", "LanternFair", "Race"]})",
                   Object::Create("Events").Add<Common::EventManager>());
        Object::Create("Readers").Add<Common::RemoteEventRemoteConfig>();
        Events().Initialize(false);
    }
    static void OpenMenu()
    {
        // Called again after a sign-in too, as the events must then go by the record that is there
        // now.
        Events().SetUpRunningEvents();
        Events().RunEventUpdates();
    }

    // Between its parts the game asks for a save, as many features do.
    static void WinLevel()
    {
        Player().SetLevelsCompleted("Match3", Player().GetLevelsCompleted("Match3") + 1);
        // At this point the level is counted, but its star, coins and gift are not. A copy saved
        // here is half a win, and FindMistake would see it by comparing the stars with the levels.
        Player().SavePlayerToCloud();
        Player().AddStars("level", 1);
        // The new total is handed over, not the increase: with 30 coins promised already, a second
        // level makes it 60.
        Player().PromiseCoins(Preferences::GetInteger("PROMISED_COINS") + CoinsOfLevel);
        if (Season().CurrentState() != Common::BaseEventOrganizer::EventState::Running)
            return;
        Common::EventLastGameProgressData level;
        level.LastGameProgress.push_back({*Season().GetCollectedGoal(), 0, 1, "NONE", false});
        Season().UpdateEventProgress_Automatic(&level);
        if (Race().CurrentState() != Common::BaseEventOrganizer::EventState::Running || !Race().HasLeaderboardMode())
            return;
        // Set back to one before the race hears of the level, so that a level brings one point
        // however many were won in a row. The counter below goes up by the same one, and the two
        // are compared later.
        Preferences::SetInteger("TOTAL_WIN_STREAK", 1);
        Race().UpdateEventProgress_Automatic(&level);
        Preferences::SetInteger(RaceKey, Preferences::GetInteger(RaceKey) + 1);
    }
    static bool SpendCoins()
    {
        if (Player().GetNumCoins() < PriceOfSweeper)
            return false;
        // Powerup 3 must come from nowhere else: FindMistake infers from its count how many coins
        // were spent, 300 for three.
        Player().UpdatePowerup(3, 1);
        Player().SpendCoins("sweeper", PriceOfSweeper, "shop");
        return true;
    }
    static void TakeGifts()
    {
        // The steps below the current one are finished. Both tracks are asked for again at each
        // call, even without a pass or when the gift was taken before, so a gift given twice or
        // without its mark shows up in FindMistake.
        for (int step = 0; step < Season().GetCurrentStepIndex(); ++step)
        {
            Season().GiveRewards(step, Common::SeasonPassEventOrganizer::RewardTrack::STANDARD);
            Season().GiveRewards(step, Common::SeasonPassEventOrganizer::RewardTrack::VIP);
        }
    }

    // All that was ever paid in the store of this device.
    struct Order
    {
        std::string TransactionId;
        std::string ProductId;
        std::string State;
        std::string Request;
        FIELDS(TransactionId, ProductId, State, Request)

        bool IsOpen() const { return State == "Pending"; }
    };
    static std::vector<Order> ReadOrders()
    {
        StoreMemory memory;
        // The path hangs on the folder of the preferences that are open, so the answer is for the
        // device in use at that moment. A file that can't be opened gives an empty text.
        std::ifstream file(Preferences::GetFolder() + "/services/store.data");
        std::ostringstream text;
        text << file.rdbuf();
        Json::Read(text.str(), memory);
        return memory.Orders;
    }

    // Whether the player owns just what these products and his levels bring: "" when he does.
    static std::string FindMistake(const std::vector<std::string>& bought, bool isFirstMonth = true)
    {
        std::string mistakes;
        const auto compare = [&](const char* what, int present, int expected)
        {
            // It goes on after a mistake, so that one text names whatever differs.
            if (present != expected)
                mistakes += fmt::format("{} {} instead of {}. ", present, what, expected);
        };
        const auto count = [&](const char* product)
        { return static_cast<int>(std::ranges::count(bought, std::string(product))); };

        const int offers = count("offer_welcome");
        const int nights = count("lives_night");
        // One pouch, one welcome offer, four stars and two sweepers make 1000 + 1000 + 3000 + 120
        // - 200 = 4920. A night and a member's pouch bring 1000 coins each as well.
        compare("coins", Player().GetNumCoins(),
                StartingCoins + 1000 * (count("coins_pouch") + count("member_pouch") + nights) + 3000 * offers +
                    CoinsOfLevel * Player().GetNumStars() - PriceOfSweeper * Player().GetPowerupCount(3));
        // A night is 360 minutes, and the division drops the rest: one bought 40 minutes after the
        // first day's start ends at 400, and 400 / 360 gives 1. A first purchase may thus come
        // nearly six hours late and still be counted rightly.
        if (isFirstMonth) // or else they have passed
            compare("nights without losing lives",
                    nights
                        ? static_cast<int>(
                              (Player().GetInfiniteEndTime("INFINITE_LIVES_END_TIME") - FirstDay).TotalMinutes() / 360)
                        : 0,
                    nights);
        compare("rockets", Player().GetBoostCount(1), 2 * offers);
        // The set holds a product once, however often it was bought, while the rockets above grow
        // with each purchase.
        compare("one-time offers", static_cast<int>(Player().GetOneTimePurchasesHashSet().size()), std::min(offers, 1));

        Common::EventIAPResultsSaveData waiting; // a second pass is for the next season
        Json::Read(Preferences::GetText(Common::EventIAPResultsSaveData::EVENT_IAP_RESULTS), waiting);
        // These are paid but not yet taken up by their event. They have to be counted, or else
        // they would look lost.
        const auto countWaiting = [&](const char* event)
        {
            return static_cast<int>(std::ranges::count(waiting.EventIAPResults, std::string(event),
                                                       &Common::EventIAPResultsItemSaveData::IapID));
        };
        int passes = countWaiting("SeasonPass");
        // Two passes bought in one month show as one active season and one waiting result, 1 + 1.
        ForEachSeason([&](const Common::SeasonPassEventSaveData& season) { passes += season.IsVipActive; });
        compare("passes", passes, count("seasonpass"));
        compare("lanterns", Player().GetPowerupCount(2) + countWaiting("LanternFair"), count("event_lantern_fair"));
        // The powerups are held against the marks in the saved seasons, not against the levels: a
        // gift that was earned but not yet taken is no mistake.
        compare("gifts", Player().GetPowerupCount(1),
                CountGifts(&Common::SeasonPassEventStepSaveData::StepRewardGiven));
        compare("golden gifts", Player().GetPowerupCount(4),
                CountGifts(&Common::SeasonPassEventStepSaveData::VipStepRewardGiven));
        // Before the race has its leaderboard there is no score to ask for.
        if (Race().HasLeaderboardMode())
            compare("points in the race", Race().LeaderboardMode()->GetTotalScore(), Preferences::GetInteger(RaceKey));
        compare("stars", Player().GetNumStars(), Player().GetLevelsCompleted("Match3"));
        return mistakes;
    }

private:
    static constexpr int Steps = 60; // a won level completes one
    static constexpr int StartingCoins = 1000;
    static constexpr int PriceOfSweeper = 100;
    static constexpr int CoinsOfLevel = 30;                   // on their way until the next start
    static constexpr const char* RaceKey = "UNLOCKED_BOOST3"; // a place in the record that counts the race's levels

    struct StoreMemory
    {
        std::vector<Order> Orders;
        FIELDS(Orders)
    };

    EventFiles _files;

    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    static Common::EventManager& Events() { return *Common::EventManager::Instance; }
    static Common::SeasonPassEventOrganizer& Season()
    {
        // Looked up at each call, since every start makes a new manager. The cast throws if the
        // event is of another kind.
        return dynamic_cast<Common::SeasonPassEventOrganizer&>(*Events().GetEventOrganizerFromAll("SeasonPass"));
    }
    static Common::LeaderboardEventOrganizer& Race()
    {
        return dynamic_cast<Common::LeaderboardEventOrganizer&>(*Events().GetEventOrganizerFromAll("Race"));
    }
    // The pointer to the mark lets one count serve both tracks.
    static int CountGifts(bool Common::SeasonPassEventStepSaveData::*mark)
    {
        int count = 0;
        ForEachSeason([&](const Common::SeasonPassEventSaveData& season)
                      { count += static_cast<int>(std::ranges::count(season.EventGoalProgress, true, mark)); });
        return count;
    }
    template <class Look>
    static void ForEachSeason(const Look& look)
    {
        // The present season is at hand as an object, the other runs only as text that must be
        // read first. Without them, gifts and passes of an earlier month would seem to come from
        // nowhere.
        look(Season().SeasonPassProgress());
        for (const Common::EventRun& run : Season().SeasonPassProgress().OtherRuns)
        {
            Common::SeasonPassEventSaveData season;
            Json::Read(run.Progress, season);
            look(season);
        }
    }
};
