// Months of game time, lived at random, with an accountant beside the player. He writes down what happens: levels won and
// what was collected in them, orders paid in the store. From that, and from what the events promise, follows what the player
// must own, whatever the game itself has counted.

#include "AccountBook.h"
#include "PlayedGame.h"
#include "Soak.h"
#include "TemporaryFolder.h"

#include "engine/core/AssetFolders.h"
#include "engine/core/DateTime.h"
#include "engine/core/Json.h"

#include <fmt/ranges.h>
#include <algorithm>
#include <fstream>
#include <random>
#include <sstream>

namespace
{
// A file that can't be opened gives an empty text, not an error.
std::string ReadText(const std::filesystem::path& path)
{
    std::ifstream file(path);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

template <class Record>
Record Read(const std::string& text)
{
    Record record;
    Json::Read(text, record);
    return record;
}

template <class Record>
Record ReadContent(const std::string& name)
{
    return Read<Record>(ReadText(AssetFolders::GetContent() / (name + ".json")));
}

// An event as its file tells it.
struct Promise
{
    struct Step
    {
        // What must be bought for this step, if anything; TakeOver compares it with the product of
        // a paid order.
        std::string ProductID;
        // Counted from the step before, so goals of 5 and 10 are reached at 5 and at 15.
        int _stepGoal = 0;
        std::vector<Reward> _stepRewards;
        std::vector<Reward> _vipStepRewards;
        FIELDS(ProductID, _stepGoal, _stepRewards, _vipStepRewards)
    };
    std::string _eventGoal;
    std::vector<Step> _eventSteps;
    FIELDS(_eventGoal, _eventSteps)
};

struct AreaChests
{
    struct Item
    {
        std::string RewardType;
        // Counts from 1, within the boosters or within the powerups.
        int NumKey = 0;
        FIELDS(RewardType, NumKey)
    };
    struct Chest
    {
        int CoinReward = 0;
        std::vector<Item> Rewards;
        FIELDS(CoinReward, Rewards)
    };
    std::vector<Chest> AllAreaCompleteInfos;
    FIELDS(AllAreaCompleteInfos)

    static Goods Get(int area)
    {
        // The order is that of the numbers in Counters: "BOOST" with NumKey 2 is NUM_BOOST2, the
        // bombs.
        constexpr const char* Boosters[] = {"Rockets", "Bombs", "DiscoBalls"};
        constexpr const char* Powerups[] = {"Hammers", "HorizontalSweepers", "VerticalSweepers", "Shufflers"};
        const auto chests = ReadContent<AreaChests>("settings/AreaCompleteInfos").AllAreaCompleteInfos;
        Goods goods;
        // Beyond the last area there is no chest, so nothing is owed.
        if (area >= std::ssize(chests))
            return goods;
        const Chest& chest = chests[static_cast<std::size_t>(area)];
        // A "COIN" item only says that there are coins; how many stands in the chest itself. Any
        // other item is a single piece.
        for (const Item& item : chest.Rewards)
            if (item.RewardType == "COIN")
                goods["Coins"] += chest.CoinReward;
            else
                ++goods[(item.RewardType == "BOOST" ? Boosters : Powerups)[item.NumKey - 1]];
        return goods;
    }
};

struct RacePrizes
{
    struct Prize
    {
        int MinRank = 0;
        int MaxRank = 0;
        std::vector<Reward> _stepRewards;
        FIELDS(MinRank, MaxRank, _stepRewards)
    };
    std::vector<Prize> Rewards;
    FIELDS(Rewards)

    static Goods Get(int rank)
    {
        // Both ranks belong to the range, and the first that fits counts. A place beyond all of
        // them wins nothing.
        for (const Prize& prize : ReadContent<RacePrizes>("settings/DefaultLeaderboardModeData").Rewards)
            if (prize.MinRank <= rank && rank <= prize.MaxRank)
                return GetGoods(prize._stepRewards);
        return {};
    }
};

// What a level has brought by the time when it is won.
struct LevelRecord
{
    struct Goal
    {
        std::string EventGoal;
        FIELDS(EventGoal)
    };
    struct Count
    {
        Goal EventGoalPair;
        int LastGameGoalCount = 0;
        std::string BaseModifierKeyString;
        bool Is2XMultiplierActive = false;
        FIELDS(EventGoalPair, LastGameGoalCount, BaseModifierKeyString, Is2XMultiplierActive)
    };
    std::vector<Count> LastGameProgress;
    FIELDS(LastGameProgress)

    int GetPoints(const std::string& goal) const // harder levels bring more
    {
        // 10 collected in a "DIFFICULT" level with the doubling active make 10 * 2 * 3 = 60. A
        // goal that the level didn't count gives 0.
        for (const Count& count : LastGameProgress)
            if (count.EventGoalPair.EventGoal == goal)
                return count.LastGameGoalCount * (count.Is2XMultiplierActive ? 2 : 1) *
                       (count.BaseModifierKeyString == "MEDIUM"      ? 2
                        : count.BaseModifierKeyString == "DIFFICULT" ? 3
                                                                     : 1);
        return 0;
    }
};

// All that was ever ordered in the store, as its own books have it.
struct StoreBooks
{
    struct Order
    {
        std::string TransactionId;
        std::string ProductId;
        // Anything but "Pending" and "Confirmed" leaves the order unpaid, and nothing is owed for
        // it.
        std::string State;
        FIELDS(TransactionId, ProductId, State)
        bool IsPaid() const { return State == "Pending" || State == "Confirmed"; }
    };
    std::vector<Order> Orders;
    FIELDS(Orders)
};

// The failure message repeats it together with the seed, as both are needed to live the same month
// again.
constexpr const char* FirstDay = "01/08/2026 12:00:00";
constexpr const char* FarOff = "01/01/2040 00:00:00"; // no endless time runs out before

// Cuts off the seconds: 90 of them are 1 minute.
int GetMinutes(TimeSpan span)
{
    return static_cast<int>(span.TotalSeconds() / 60);
}

// Plays the game through script lines and keeps the book beside it. What he does is booked when he
// does it, from the promises in the content; what shows only in the menu, such as orders, areas,
// race prizes and runs of events, is booked by Rest, which then compares the book with what the
// game says he owns. The first difference is thrown as an exception and ends the month.
class Month
{
public:
    // The same seed drives the choices made here and the game itself. _folder is declared before
    // _game, so it exists when the game starts in it and outlives it.
    explicit Month(int seed)
        : _luck(static_cast<unsigned>(seed)),
          _game({"--data", _folder.GetPath().string(), "--seed", std::to_string(seed), "--utc", FirstDay})
    {
        for (const char* event : {"RubyRush", "DiscoNights", "SeasonPass", "PictureShow", "GoodCompany", "LanternFair",
                                  "TreasureTrail", "FirstChapter"})
            _promises[event] = ReadContent<Promise>(std::string("settings/events/") + event);
    }

    void Live(int days)
    {
        Begin();
        for (int day = 0; day < days; ++day)
        {
            // None to three acts a day.
            for (int count = Roll(4); count > 0; --count)
                Act();
            // 18 to 27 hours pass, so the time of day wanders and the changes of day and week are
            // met at different hours.
            Tell(fmt::format("{} +{}h", Roll(3) ? "clock" : "sleep", 18 + Roll(10)));
            // Before the restart, so that the next start meets the changed entry.
            if (Roll(3) == 0)
                ChangeEntry();
            // One start in four follows a kill, where the game gets no chance to finish anything.
            Tell(Roll(4) ? "restart" : "kill");
            Rest();
        }
        // What he has not taken comes by itself.
        Tell("service store answer approval yes");
        // 40 days are longer than any month or week, so each jump leads into other runs, and
        // SeeEvents makes the gifts of the earlier ones due.
        for (int times = 0; times < 3; ++times)
        {
            Tell("clock +40d");
            Tell("restart");
            Rest();
        }
    }
    const std::vector<std::string>& GetStory() const { return _game.Story; }

private:
    std::mt19937 _luck;
    TemporaryFolder _folder;
    PlayedGame _game;
    AccountBook _book;

    std::map<std::string, Promise> _promises;                           // by event
    // Kept as JSON text, since each answer must repeat every field that was changed before.
    std::map<std::string, std::map<std::string, std::string>> _changes; // from afar, by event and field
    // An event is missing here while its icon is hidden or says that it is over. The value names
    // the run, such as "RubyRush 0 83": event, sleeps and week.
    std::map<std::string, std::string> _runs;                           // by event, whose icon the player sees
    // A part of the name of a run, so that what is collected after a sleep starts from 0 again.
    std::map<std::string, int> _sleeps;                                 // each forgets what was collected
    std::map<std::string, int> _collected;                              // by run
    // Paid orders stay in the store's file, so without this each Rest would owe them again.
    std::set<std::string> _seenOrders;
    // By name of the run, as in _collected.
    std::set<std::string> _seasonsWithPass;
    int _passesLeft = 0; // for seasons to come
    int _area = 0;
    // The last week whose race prize is in the book.
    int _weekOfPrize = 0;
    std::optional<DateTime> _toldFriend;

    // In those he would use up what he owns.
    static std::string ListItemLessons()
    {
        // Named as completed from the start, so that the game doesn't teach them.
        std::string names = "QuibWelcomeTutorial,RocketBooster,BombBooster,DiscoBallBooster,BingoHammer,BingoRowRocket,"
                            "BingoColumnRocket,BingoLuckyDraw,BingoFreeDaub,BingoGoldenBall,BubbleLightning,"
                            "BubbleRainbow,BubbleRowClear,BubbleColumnClear,BubbleColourClear";
        // Adds names such as "BlockBlastBooster1".
        for (const char* mode : {"BlockBlast", "BubblePop", "Solitaire", "Bingo"})
            for (int booster = 1; booster <= 3; ++booster)
                names += fmt::format(",{}Booster{}", mode, booster);
        // Adds names such as "CardsHammer".
        for (const char* mode : {"BlockBlast", "Cards"})
            for (const char* powerup : {"Hammer", "RowSweep", "ColumnSweep", "Shuffle"})
                names += fmt::format(",{}{}", mode, powerup);
        return names;
    }

    // From 0 to count - 1, and count must not be 0. As a condition, Roll(3) is true two times out
    // of three.
    int Roll(int count) { return static_cast<int>(_luck() % static_cast<unsigned>(count)); }
    std::string Pick(const std::vector<std::string>& words)
    {
        return words[static_cast<std::size_t>(Roll(std::ssize(words)))];
    }
    std::string Tell(const std::string& line) { return _game.Tell(line); }
    // A time that can't be read throws, which fails the test like any other mistake.
    DateTime GetTime() { return DateTime::FromText(_game.Ask("utc")).value(); }

    // --- What the player does ---

    void Begin()
    {
        // What a new player has; all later amounts build on it.
        _book.Owe({{"Coins", 1000}});
        // Open from the start, as he may finish the first area at any time. SeeArea closes it by
        // the beginning of its name.
        _book.OweLater("Area0", AreaChests::Get(0));
        Tell("set pref ACCEPTED_TOS 1");
        // Lies between the 20 and the 900 that ChangeEntry picks for _requiredLevel: the one lets
        // him in, the other keeps him out.
        Tell("set pref MATCH3_LEVELS_COMPLETED 31");
        for (const char* item : {"BOOST1", "BOOST2", "BOOST3", "POWERUP1", "POWERUP2", "POWERUP3", "POWERUP4"})
            Tell(fmt::format("set pref UNLOCKED_{} 1", item)); // he has had their first ones
        // All timers end on one far day, so whatever a reward adds shows as the minutes beyond it.
        for (const auto& [name, timer] : Timers)
            Tell(fmt::format("set pref {} \"{}\"", timer, FarOff));
        Tell("set pref ALL_TUTORIALS_COMPLETED " + ListItemLessons());
        Tell("allow \"Purchase failed\"");
        // Sent as changes, so that ChangeEntry can later put the two to sleep in the same way.
        Change("PictureShow", "_isDormant", "false");
        Change("GoodCompany", "_isDormant", "false");
        // Half of the players race; for the others DiscoNights keeps the steps and the goal of its
        // file.
        if (Roll(2))
            LetRace();
        Tell("restart");
        Rest();
    }

    void Act()
    {
        // Four numbers of eight fall to the default, so every second act is a level won.
        switch (Roll(8))
        {
        case 0: return Buy();
        case 1: return WatchAdvert();
        case 2: return TellFriend();
        case 3: return TakeSeasonGift();
        default: return Win();
        }
    }

    void Win()
    {
        // Half of the picks name no mode. Only those levels count for the events below.
        const std::string mode = Pick({"", "", "", "", "BlockBlast", "BubblePop", "Bingo", "Solitaire"});
        Tell("win next " + mode);
        Tell("run 1");
        // Asked for while the level is still open, as the label beside it must show the same
        // number.
        const int reward = _game.Count("stat NUM_COINS");
        if (mode.empty() || mode == "BlockBlast")
            Compare("TopBar/Goals/Rows/GoalsGroup1/LevelGoal", std::to_string(reward));
        else if (_game.Shows("TopBar/Goals/Row/Caption")) // not when no move was left
            Compare("TopBar/Goals/Row/LevelGoal", std::to_string(reward));
        // Coins spent during the level are gone for good: 50 won and 20 spent add 30, and the sum
        // may be negative.
        _book.Owe({{"Coins", reward - _game.Count("stat NUM_COINS_SPENT")}});
        const auto record = Read<LevelRecord>(_game.Ask("pref LAST_GAME_EVENT_PROGRESS"));
        // Only events that ran when he last looked at the menu can have collected something.
        for (const auto& [event, run] : _runs)
            if (mode.empty())
                Collect(event, run, record.GetPoints(_promises[event]._eventGoal));
        Tell("tap LevelCompleteButton");
        // All is in the book by now. A kill on the way back to the menu must neither lose the
        // reward nor give it twice.
        PerhapsDie(600);
        Rest();
    }

    // Books nothing itself. Rest finds the order in the store's file once it is paid, however
    // often the game was killed in between.
    void Buy()
    {
        // One payment of three is put off. Half of those are granted below; the others wait for a
        // later grant, at the latest the one at the end of Live.
        const bool isLate = Roll(3) == 0;
        Tell(fmt::format("service store answer payment {}", isLate ? "defer" : "now"));
        Tell("service store answer approval later");
        Tell("buy " + Pick({"coins_pouch", "bundle_helper", "moves_crown", "seasonpass", "event_lantern_fair",
                            "event_first_chapter", "event_trail_chest"}));
        PerhapsDie(400);
        Rest();
        if (!isLate || Roll(2))
            return;
        Tell("service store answer approval yes");
        // A second chance to be killed, now while the late payment comes through.
        PerhapsDie(400);
        Rest();
    }

    // One time in three the game dies after 1 to `frames` frames. The callers go on with Rest,
    // which waits for the menu to be back.
    void PerhapsDie(int frames)
    {
        if (Roll(3))
            return;
        Tell(fmt::format("frames {}", 1 + Roll(frames)));
        Tell("kill");
    }

    void WatchAdvert()
    {
        if (!Open("HomePage/Events/RightIcons/Column/PictureShow"))
            return;
        // The same button may carry other words; only "Watch" starts an advert that counts.
        if (_game.Shows("PictureShow/Panel/Content/EventPlayButton") &&
            _game.Ask("text PictureShow/Panel/Content/EventPlayButton/Label") == "Watch")
        {
            Tell("tap PictureShow/Panel/Content/EventPlayButton");
            Tell("run 8");
            // Each advert seen counts as one towards the steps of the event.
            Collect("PictureShow", _runs["PictureShow"], 1);
        }
        // Half of the time he leaves the gift where it is. The book needs no note of it, as an
        // open gift may be taken or not.
        if (Roll(2) && _game.Shows("PictureShow/Panel/Content/AcceptButton"))
            Tell("tap PictureShow/Panel/Content/AcceptButton");
        Rest();
    }

    void TellFriend()
    {
        // He tells a friend at most once in his life, so the gift is promised once.
        if (_toldFriend || !Open("HomePage/Events/RightIcons/Column/GoodCompany"))
            return;
        Tell("tap GoodCompany/Panel/Content/ShareButton");
        // SeeEvents reckons from this time when the gift must have arrived.
        _toldFriend = GetTime();
        _book.OweLater("GoodCompany", GetGoods(_promises["GoodCompany"]._eventSteps.front()._stepRewards));
        Rest();
    }

    void TakeSeasonGift()
    {
        // Without a known run there is no name under which the gift could be booked.
        if (!_runs.contains("SeasonPass") || !Open("HomePage/Events/RightIcons/Column/SeasonPass"))
            return;
        if (_game.Ask("TutorialManager.IsTutorialRunning") == "true") // the first gift is on the house
        {
            const std::string run = _runs["SeasonPass"];
            // Fills up to the first goal: with a goal of 5 and 3 collected it adds 2, and with 5
            // or more it adds nothing.
            Collect("SeasonPass", run, std::max(0, _promises["SeasonPass"]._eventSteps[0]._stepGoal - _collected[run]));
            Tell("follow tutorial");
        }
        else if (_game.Shows("ClaimButton"))
            Tell("tap ClaimButton");
        Rest();
    }

    bool Open(const std::string& icon)
    {
        Tidy(); // something may have opened by itself since
        // The event may be asleep, over or out of reach; the callers then leave out the act.
        if (!_game.Shows(icon))
            return false;
        Tell("tap " + icon);
        Tell("run 3");
        return true;
    }

    // --- What the studio does ---

    void Change(const std::string& event, const std::string& field, const std::string& value)
    {
        // A later value of the same field replaces the earlier one, while other fields stay as
        // they were.
        _changes[event][field] = value;
        // The values are put in as JSON, so words must bring their own quotes, as "\"NONE\"" does.
        std::string entry = fmt::format("\"_eventID\":\"{}\"", event);
        for (const auto& [name, setting] : _changes[event])
            entry += fmt::format(",\"{}\":{}", name, setting);
        Tell(fmt::format("service config answer Event{} {{{}}}", event, entry));
    }
    // Knows only what was sent by Change: a field that was never changed gives false, whatever the
    // event's file says.
    bool IsChanged(const std::string& event, const std::string& field, const std::string& value) const
    {
        const auto changes = _changes.find(event);
        const auto change = changes == _changes.end() ? std::map<std::string, std::string>() : changes->second;
        return change.contains(field) && change.at(field) == value;
    }

    // The first level won leads into the race, and each other one far up.
    void LetRace()
    {
        // Two steps of one piece each, with 10 coins and then a bomb, so a single level can reach
        // both.
        const std::string steps = R"([{"_stepGoal":1,"_stepRewards":[{"EventReward":"Coins","RewardQuantity":10}]},)"
                                  R"({"_stepGoal":1,"_stepRewards":[{"EventReward":"Bombs","RewardQuantity":1}]}])";
        const std::string goal = "\"RedGems\"";
        Change("DiscoNights", "_eventSteps", steps);
        Change("DiscoNights", "_eventGoal", goal);
        // Collect reckons with the promise, so it has to follow the changed entry.
        _promises["DiscoNights"] = Read<Promise>(fmt::format(R"({{"_eventGoal":{},"_eventSteps":{}}})", goal, steps));
    }

    void ChangeEntry()
    {
        switch (Roll(4))
        {
        case 0:
            // The book takes no notice of this one: however a reward is presented, he must get the
            // same.
            return Change(Pick({"RubyRush", "DiscoNights"}), "_rewardPresentationType",
                          Pick({"\"DIALOG_AUTO\"", "\"DIALOG_INTERACTIVE\"", "\"DIALOG_CHEST\"", "\"IMMEDIATE\"",
                                "\"SLOTTED\"", "\"NONE\""}));
        // With "false", the gifts of DiscoNights wait for him, and SeeEvents leaves those of the
        // current run open.
        case 1: return Change("DiscoNights", "_automaticallyGiveRewards", Pick({"true", "false"}));
        // At 900 the event disappears for a player of his level, and SeeEvents treats it as away.
        case 2: return Change(Pick({"RubyRush", "DiscoNights", "SeasonPass"}), "_requiredLevel", Pick({"20", "900"}));
        default:
            return Change(Pick({"RubyRush", "DiscoNights", "PictureShow", "GoodCompany"}), "_isDormant",
                          Pick({"true", "false"}));
        }
    }

    // --- What follows from it ---

    void Collect(const std::string& event, const std::string& run, int amount)
    {
        // With goals of 5 and 10, going from 4 to 16 passes both marks, 5 and 15. Going on from 5
        // doesn't give the first again, since only a mark above the old amount counts.
        const int before = _collected[run];
        const int now = _collected[run] += amount;
        const bool isPass = _seasonsWithPass.contains(run);
        int goal = 0;
        for (const Promise::Step& step : _promises[event]._eventSteps)
            if (goal += step._stepGoal; before < goal && goal <= now)
            {
                // Open under the name of the run until SeeEvents closes it, since he may have it
                // already or take it later.
                _book.OweLater(run, GetGoods(step._stepRewards));
                if (isPass)
                    _book.OweLater(run, GetGoods(step._vipStepRewards));
            }
    }

    // He comes to the menu, takes what is offered, and has a look at what he owns.
    void Rest()
    {
        Tell("wait scene == \"MainMenuScene\" within 60");
        Tidy();
        // Closing the results pays the prize, so this comes before SeePrizes looks for it in the
        // log.
        ClaimPrize();
        SeePrizes();
        Tell("tap LevelButton");
        Tell("wait shown StageSelect == 1 within 2");
        Tell("run 0.5");
        Tell("tap StageSelectCloseButton");
        Tell("run 1");
        // These three bring the book up to date and must come before the comparison. SeeEvents is
        // the one that turns gifts of past runs from open into sure.
        SeeOrders();
        SeeArea();
        SeeEvents();
        // Every name in Counters and Timers gets a value, even 0, so that the book misses none.
        Goods owned;
        for (const auto& [name, expression] : Counters)
            owned[name] = _game.Count(expression);
        // An hour of endless lives moves the end to an hour after FarOff and counts as 60.
        for (const auto& [name, timer] : Timers)
            owned[name] =
                GetMinutes(DateTime::FromText(_game.Ask("pref " + timer)).value() - DateTime::FromText(FarOff).value());
        // What the player sees must agree with the number that the game has stored.
        Compare("CoinsCounter", std::to_string(owned["Coins"]));
        if (const std::string mistake = _book.FindMistake(owned); !mistake.empty())
            throw std::runtime_error(mistake);
    }

    void Tidy()
    {
        // Deals with one thing a round and looks again, as closing one may open the next. Only a
        // menu that takes input, with none of these left, ends it; after 20 rounds something
        // hangs.
        for (int times = 0; times < 20; ++times)
        {
            Tell("close greetings");
            const char* buttons[] = {"Purchases/Complete/Panel/Content/OkButton",
                                     "Purchases/Deferred/Panel/Content/OkButton",
                                     "Purchases/CancelledFailed/Panel/Content/OkButton",
                                     "InteractableEventReward/Shade", "ChestEventReward/Shade"};
            // The first in the list that is shown is tapped; the others wait for the next round.
            const auto shown = std::ranges::find_if(buttons, [&](const char* button) { return _game.Shows(button); });
            if (shown != std::end(buttons))
                Tell(std::string("tap ") + *shown);
            else if (_game.Ask("TutorialManager.IsTutorialRunning") == "true")
                Tell("follow tutorial");
            else if (_game.Ask("MainMenuInputController.IsInputEnabled") == "true")
                return;
        }
        throw std::runtime_error("the menu stays locked");
    }

    // Of a race that is over; its icon leads to the results.
    void ClaimPrize()
    {
        if (!Open("HomePage/Events/LeftIcons/Column/Race"))
            return;
        if (_game.Shows("ClaimButton"))
            Tell("tap ClaimButton");
        Tidy();
    }

    // Whoever closes the results has taken his prize, too.
    void SeePrizes()
    {
        const std::string words = "is paid for place ";
        // The place stands right behind these words, and the last such line is the one that
        // counts.
        const std::string log = Tell(fmt::format("log \"{}\"", words));
        // Whole weeks since 9 January 2025, 7 o'clock, the same start that SeeEvents uses for
        // DiscoNights: 20 days after it is week 2.
        const int week = (GetTime() - DateTime::At(2025, 1, 9, 7)).Days() / 7;
        // The same line may be found at several visits, so a week is booked only once.
        if (const std::size_t place = log.rfind(words); place != std::string::npos && _weekOfPrize != week)
        {
            _weekOfPrize = week;
            _book.Owe(RacePrizes::Get(std::stoi(log.substr(place + words.size()))));
        }
    }

    void SeeOrders()
    {
        // Read from the store's own file, so that the game can't hide an order that it has lost.
        const auto books = Read<StoreBooks>(ReadText(_folder.GetPath() / "services/store.data"));
        // An unpaid order isn't marked as seen, so it is taken over at a later visit, once it is
        // paid.
        for (const StoreBooks::Order& order : books.Orders)
            if (order.IsPaid() && _seenOrders.insert(order.TransactionId).second)
                TakeOver(order.ProductId);
    }

    void TakeOver(const std::string& product)
    {
        // Written out here and not read from the content: whoever changes one of these products
        // there must change it here, too.
        static const std::map<std::string, Goods> sold = {
            {"coins_pouch", {{"Coins", 1000}}},
            {"bundle_helper",
             {{"Coins", 2000}, {"Rockets", 1}, {"Bombs", 1}, {"DiscoBalls", 1}, {"InfiniteLives", 60}}},
            {"moves_crown", {{"Coins", 3000}, {"Rockets", 1}, {"Bombs", 1}, {"DiscoBalls", 1}, {"Hammers", 2}}}};
        if (const auto found = sold.find(product); found != sold.end())
            return _book.Owe(found->second);
        // The pass is only counted here. SeePass ties it to a season as soon as one is there to
        // take it.
        if (product == "seasonpass")
            ++_passesLeft;
        // Steps that are sold are owed at once, without anything collected for them.
        for (const auto& [event, promise] : _promises)
            for (const Promise::Step& step : promise._eventSteps)
                if (step.ProductID == product)
                    _book.Owe(GetGoods(step._stepRewards));
    }

    void SeeArea()
    {
        // For every area that he has left, the chest becomes sure and the next one opens. Going
        // from 0 to 2 closes the chests of 0 and 1 and leaves that of 2 open.
        for (const int area = _game.Count("pref CURRENT_AREA_INDEX"); _area < area;) // he left with its chest
        {
            _book.Close("Area");
            ++_area;
            _book.OweLater("Area", AreaChests::Get(_area));
        }
    }

    void SeeEvents()
    {
        const DateTime now = GetTime();
        const auto see = [&](const std::string& event, const std::string& place, const std::string& date)
        {
            const std::string icon = "HomePage/Events/" + place + event;
            // An icon that says it is over may still be there for the gifts, but nothing can be
            // collected any more.
            if (_game.Shows(icon) && !_game.Shows(icon + "/Time/Over"))
                _runs[event] = fmt::format("{} {} {}", event, _sleeps[event], date);
            else
                _runs.erase(event);
        };
        // Counts whole weeks from 7 o'clock on a day in January 2025. The number only has to
        // change when a new run starts.
        const auto week = [now](int firstDay)
        { return std::to_string((now - DateTime::At(2025, 1, firstDay, 7)).Days() / 7); };
        see("RubyRush", "EventProgress/", week(6));
        see("DiscoNights", "LeftIcons/Column/", week(9));
        see("PictureShow", "RightIcons/Column/", week(7));
        if (_runs.contains("RubyRush"))
            ReadProgress(now);
        // Seven hours back, so that the month changes at 7 o'clock: at 6:59 on the first, the old
        // season still runs.
        const std::string month = std::to_string((now - TimeSpan::FromHours(7)).GetParts().Month);
        see("SeasonPass", "RightIcons/Column/", month);
        // Before the gifts are closed below, so that those of a new pass stay open with the run
        // they belong to.
        if (_runs.contains("SeasonPass"))
            SeePass(_runs["SeasonPass"]);
        else if (IsChanged("SeasonPass", "_requiredLevel", "900")) // it goes on when he has come as far
            SeePass(fmt::format("SeasonPass {} {}", _sleeps["SeasonPass"], month));

        // Some gifts wait for him while their event runs; no others do.
        for (const char* event : {"RubyRush", "DiscoNights", "PictureShow", "SeasonPass"})
        {
            const bool isSeason = event == std::string("SeasonPass");
            // Gifts that come by themselves are due as soon as he has rested in the menu; those he
            // takes by hand may wait.
            const bool isByHand = isSeason || event == std::string("PictureShow") ||
                                  IsChanged(event, "_automaticallyGiveRewards", "false");
            const bool isHidden = !_runs.contains(event);
            // Put away by the studio, not ended by the calendar.
            const bool isAway = IsChanged(event, "_isDormant", "true") || IsChanged(event, "_requiredLevel", "900");
            if (!isHidden || isAway || !isSeason) // an ended season stays for some days
                _book.Close(event, isByHand && !isHidden ? _runs[event] : "");
            // Counts at each visit during the sleep, so the run after it has another name and
            // starts from 0.
            if (IsChanged(event, "_isDormant", "true"))
                ++_sleeps[event];
        }
        // The gift must be there after 25 hours, or as soon as the event is put to sleep.
        if (_toldFriend &&
            (now - *_toldFriend > TimeSpan::FromHours(25) || IsChanged("GoodCompany", "_isDormant", "true")))
            _book.Close("GoodCompany");
    }

    // What the bar and the clock beside it say.
    void ReadProgress(DateTime now)
    {
        const std::string bar = "HomePage/Events/EventProgress/RubyRush/";
        // With goals of 5 and 10 and 7 collected, the first step is taken off and the bar must say
        // "2/10". Once all steps are reached, nothing is compared.
        int amount = _collected[_runs["RubyRush"]];
        for (const Promise::Step& step : _promises["RubyRush"]._eventSteps)
        {
            if (amount < step._stepGoal)
            {
                Compare(bar + "Bar/Label", fmt::format("{}/{}", amount, step._stepGoal));
                break;
            }
            amount -= step._stepGoal;
        }
        constexpr int Week = 7 * 24;
        // Whole hours until the next Monday, 7 o'clock. 90 minutes into the week, 10080 - 1 - 90 =
        // 9989 minutes are left, which are 166 hours, or "6d 22h". The 1 makes a week that has
        // just begun show "6d 23h", not "7d 0h".
        const int hours = (Week * 60 - 1 - GetMinutes(now - DateTime::At(2025, 1, 6, 7)) % (Week * 60)) / 60;
        // On the last day the label isn't compared.
        if (hours >= 24)
            Compare(bar + "Time/Label", fmt::format("{}d {}h", hours / 24, hours % 24));
    }

    void Compare(const std::string& label, const std::string& expected)
    {
        std::string shown = _game.Ask("text " + label);
        // Large numbers are shown as "1,000" but expected as "1000".
        std::erase(shown, ',');
        if (shown != expected)
            throw std::runtime_error(fmt::format("{} says \"{}\", not \"{}\"", label, shown, expected));
    }

    void SeePass(const std::string& run)
    {
        // A run takes one pass at most, so a second one waits for the next season. The count is
        // checked first, so that no run is marked without a pass.
        if (_passesLeft == 0 || !_seasonsWithPass.insert(run).second)
            return;
        --_passesLeft;
        int goal = 0;
        // Steps reached before he had the pass bring their second gift now; Collect adds it for
        // those that follow.
        for (const Promise::Step& step : _promises["SeasonPass"]._eventSteps)
            if (goal += step._stepGoal; goal <= _collected[run])
                _book.OweLater(run, GetGoods(step._vipStepRewards));
    }
};
}

TEST(MonthTest, EverythingReachesThePlayerOnce)
{
    // Set before the month starts its game, and named in the failure message, as the script can't
    // be repeated without it.
    setenv("VELMORA_ADS_TESTADVERT", "1", 1);
    // One month by default; the variables that Soak reads ask for more or for a certain seed.
    Soak(1,
         [](int seed)
         {
             Month month(seed);
             // Caught here, where the story is still at hand: the message holds every line needed
             // to play the same month by hand.
             try
             {
                 month.Live(30);
             }
             catch (const std::exception& mistake)
             {
                 ADD_FAILURE() << mistake.what() << "\nafter this script, with VELMORA_ADS_TESTADVERT=1 and --seed "
                               << seed << " --utc \"" << FirstDay << "\":\n"
                               << fmt::format("{}", fmt::join(month.GetStory(), "\n"));
             }
         });
    // The environment belongs to the whole test program, so the tests after this one must not find
    // the variable.
    unsetenv("VELMORA_ADS_TESTADVERT");
}
