// Two devices of one player share an account and a store. He wins, buys and takes rewards on either, while the network
// fails, answers are lost and the game is killed at any moment: in the end the goods of each paid order are there exactly
// once, and each reward together with its mark, or neither.

#include "FreshProcess.h"
#include "game/events/EventsTest.h"

#include "engine/device/Secrets.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Pace.h"
#include "game/backend/CopyMark.h"
#include "game/backend/NakamaAuthenticator.h"
#include "game/backend/NakamaHandler.h"
#include "game/common/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/events/season/SeasonPassEventOrganizer.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "services/Device.h"
#include "services/TestGameServer.h"

#include <fstream>
#include <random>
#include <sys/time.h>
#include <sys/wait.h>

using namespace Common;

namespace
{
constexpr int Steps = 60; // of the season; a won level completes one
constexpr int StartingCoins = 1000;
constexpr int CoinsOfLevel = 30; // on their way until the next start
const DateTime FirstDay = DateTime::At(2030, 5, 17, 12);
constexpr const char* Facebook = "the player's friends";

struct Order
{
    std::string ProductId;
    std::string State;
    FIELDS(ProductId, State)
};
struct Orders
{
    std::vector<Order> Orders;
    FIELDS(Orders)

    static struct Orders Read()
    {
        std::ifstream file(Preferences::GetFolder() + "/services/store.data");
        std::ostringstream text;
        text << file.rdbuf();
        struct Orders orders;
        Json::Read(text.str(), orders);
        return orders;
    }
    int Count(const std::string& product) const
    {
        return static_cast<int>(std::ranges::count(Orders, product, &Order::ProductId));
    }
};

// What makes one player's life different from another's.
struct Circumstances
{
    // Each device has an account of its own beside, and is let in there when Facebook is silent.
    bool HasFacebook = false;
    bool SeesTwoSeasons = false;

    FIELDS(HasFacebook, SeesTwoSeasons)
};

struct LifeStart
{
    std::string Player; // the folder
    int Device = 0;
    int Seed = 0;
    int Microseconds = 0; // then it ends on the spot
    bool HasStore = true; // two games at once can't share the file that stands for it
    int Day = 0;
    Circumstances Around;
    std::string Plan;

    FIELDS(Player, Device, Seed, Microseconds, HasStore, Day, Around, Plan)
};

// The game on one device, from a start to its end.
class Life
{
public:
    explicit Life(const LifeStart& start)
        : _luck(static_cast<unsigned>(start.Seed)), _hasStore(start.HasStore), _circumstances(start.Around)
    {
        World::Clear();
        Preferences::Open(std::filesystem::path(start.Player) / std::to_string(start.Device));
        Secrets::Set("nakama.deviceId", _circumstances.HasFacebook
                                            ? fmt::format("device-of-the-player-{}", start.Device)
                                            : "the-player-of-this-test");
        Clock::SetUtc(FirstDay + TimeSpan::FromDays(start.Day) + TimeSpan::FromMinutes(start.Seed % 100));
        for (const char* part : {"boot/progression", "boot/cloud", "boot/purchases"})
            Object::Create(*Template::Find(part));
        if (_circumstances.HasFacebook)
        {
            auto& accounts = *World::First<QuorvNakama::NakamaAuthenticator>();
            accounts.SetAuthType(AuthTypes::FACEBOOK);
            accounts.SetLoginData(AuthTypes::FACEBOOK, Facebook);
        }
        Json::Read(R"({"_localEventFiles": ["SeasonPass", "LanternFair"]})",
                   Object::Create("Events").Add<EventManager>());
        Object::Create("Readers").Add<RemoteEventRemoteConfig>();
        EventManager::Instance->Initialize(false);
    }
    void Begin()
    {
        Step(1);
        if (_hasStore)
            IAPManager::Instance->Initialize();
        CloudServiceHandler::Instance->Initialize();
        EventManager::Instance->SetUpRunningEvents();
        EventManager::Instance->RunEventUpdates();
    }
    void Play()
    {
        static constexpr const char* Products[] = {"coins_pouch", "coins_pouch", "offer_welcome",
                                                   "seasonpass",  "lives_night", "event_lantern_fair"};
        if (Draw(3) == 0) // Facebook doesn't answer, and the session has to be begun anew
        {
            Secrets::Delete("nakama.authToken");
            StandIn::Tell("backend", {"answer", "SignInWithFacebook", "16"});
        }
        Begin();
        for (int frame = 0; frame < 400; ++frame)
        {
            switch (Draw(60))
            {
            case 0: Win(); break;
            case 1: Claim(); break;
            case 2: Buy(Products[Draw(6)]); break;
            case 3: Device::SetOnline(!Device::IsOnline()); break;
            case 4: Trouble(); break;
            case 5: BeginOrEndLevel(); break;
            default: break;
            }
            Step(1);
        }
    }
    // Everything works, and gets its time.
    std::string Settle()
    {
        _patience = 10000;
        Begin();
        for (int round = 0; round < 3; ++round)
        {
            Step(150);
            Player().SavePlayerToCloud();
        }
        Step(150);
        return FindMistake();
    }

    // Between its parts the game asks for a save, as many features do.
    void Win()
    {
        Player().SetLevelsCompleted("Match3", Player().GetLevelsCompleted("Match3") + 1);
        Player().SavePlayerToCloud();
        Player().AddStars("level", 1);
        Player().PromiseCoins(Preferences::GetInteger("PROMISED_COINS") + CoinsOfLevel);
        if (Season().CurrentState() != BaseEventOrganizer::EventState::Running)
            return;
        EventLastGameProgressData level;
        level.LastGameProgress.push_back({*Season().GetCollectedGoal(), 0, 1, "NONE", false});
        Season().UpdateEventProgress_Automatic(&level);
    }
    static void Claim()
    {
        for (int step = 0; step < Season().GetCurrentStepIndex(); ++step)
        {
            Season().GiveRewards(step, SeasonPassEventOrganizer::RewardTrack::STANDARD);
            Season().GiveRewards(step, SeasonPassEventOrganizer::RewardTrack::VIP);
        }
    }
    void Buy(const char* product)
    {
        if (_hasStore)
            IAPManager::Instance->PurchaseProduct(product, {}, {}, {});
    }
    void Step(int frames) const
    {
        for (int frame = 0; frame < frames; ++frame)
        {
            World::Frame(1.0 / 60);
            for (int wait = 0; wait < _patience && Pace::IsKept();
                 ++wait) // a server on the network answers in real time
            {
                usleep(100);
                World::Frame(0.0001);
            }
        }
    }

private:
    std::minstd_rand _luck;
    bool _hasStore;
    Circumstances _circumstances;
    int _patience = 20; // steps of 0.1 ms in each frame
    Ref<Object> _level;

    int Draw(int below) { return static_cast<int>(_luck() % static_cast<unsigned>(below)); }
    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    static SeasonPassEventOrganizer& Season()
    {
        return dynamic_cast<SeasonPassEventOrganizer&>(*EventManager::Instance->GetEventOrganizerFromAll("SeasonPass"));
    }

    // While one runs, nothing is taken over.
    void BeginOrEndLevel()
    {
        if (_level)
            return _level->Destroy();
        _level = &Object::Create("Level");
        auto& scenes = _level->Add<LoadingManager>();
        Json::Read(R"({"_gameModeScenes": ["Level"]})", scenes);
        scenes.SetActiveScene("Level");
    }

    void Trouble()
    {
        static constexpr const char* Requests[] = {"WriteStorage", "WriteStorage", "ReadStorage", "SignInWithDevice"};
        static constexpr const char* Ways[] = {"lost", "lost", "ok", "fail", "13"};
        StandIn::Tell("backend", {"answer", Requests[Draw(4)], Ways[Draw(5)]});
    }
    static int CountGifts(bool SeasonPassEventStepSaveData::*mark)
    {
        int count = 0;
        ForEachSeason([&](const SeasonPassEventSaveData& season)
                      { count += static_cast<int>(std::ranges::count(season.EventGoalProgress, true, mark)); });
        return count;
    }
    template <class Look>
    static void ForEachSeason(const Look& look)
    {
        look(Season().SeasonPassProgress());
        for (const EventRun& run : Season().SeasonPassProgress().OtherRuns)
        {
            SeasonPassEventSaveData season;
            Json::Read(run.Progress, season);
            look(season);
        }
    }
    std::string FindMistake() const
    {
        std::string mistakes;
        const auto compare = [&](const char* what, int present, int expected)
        {
            if (present != expected)
                mistakes += fmt::format("{} {} instead of {}. ", present, what, expected);
        };
        const Orders orders = Orders::Read();
        const int offers = orders.Count("offer_welcome");
        compare("open orders",
                static_cast<int>(std::ranges::count(orders.Orders, std::string("Pending"), &Order::State)), 0);
        const int nights = orders.Count("lives_night");
        compare("coins", Player().GetNumCoins(),
                StartingCoins + 1000 * (orders.Count("coins_pouch") + nights) + 3000 * offers +
                    CoinsOfLevel * Player().GetNumStars());
        if (!_circumstances.SeesTwoSeasons) // or else they have passed
            compare("nights without losing lives",
                    nights
                        ? static_cast<int>(
                              (Player().GetInfiniteEndTime("INFINITE_LIVES_END_TIME") - FirstDay).TotalMinutes() / 360)
                        : 0,
                    nights);
        compare("rockets", Player().GetBoostCount(1), 2 * offers);
        compare("one-time offers", static_cast<int>(Player().GetOneTimePurchasesHashSet().size()), offers);

        EventIAPResultsSaveData waiting; // a second pass is for the next season
        Json::Read(Preferences::GetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS), waiting);
        const auto countWaiting = [&](const char* event)
        {
            return static_cast<int>(
                std::ranges::count(waiting.EventIAPResults, std::string(event), &EventIAPResultsItemSaveData::IapID));
        };
        int passes = countWaiting("SeasonPass");
        ForEachSeason([&](const SeasonPassEventSaveData& season) { passes += season.IsVipActive; });
        compare("passes", passes, orders.Count("seasonpass"));
        compare("lanterns", Player().GetPowerupCount(2) + countWaiting("LanternFair"),
                orders.Count("event_lantern_fair"));
        compare("gifts", Player().GetPowerupCount(1), CountGifts(&SeasonPassEventStepSaveData::StepRewardGiven));
        compare("golden gifts", Player().GetPowerupCount(4),
                CountGifts(&SeasonPassEventStepSaveData::VipStepRewardGiven));
        compare("stars", Player().GetNumStars(), Player().GetLevelsCompleted("Match3"));
        return mistakes;
    }
};

// What a life is for. Each says what went wrong, or "".
const std::map<std::string, std::string (*)(Life&)> Plans = {
    // Somebody has an account that is known by Facebook. The devices come to it later.
    {"create an account",
     [](Life& game)
     {
         game.Begin();
         game.Step(60);
         const auto& hub = dynamic_cast<QuorvNakama::NakamaHandler&>(*CloudServiceHandler::Instance);
         const auto account = hub.GetConnection().Client->SignInWithFacebook(Facebook, true, false);
         game.Step(60);
         return account.IsDone() && !account.HasFailed() ? std::string() : "There is no account";
     }},
    {"play",
     [](Life& game)
     {
         game.Play();
         return std::string();
     }},
    {"settle", [](Life& game) { return game.Settle(); }},
    {"settle without knowing of the other device",
     [](Life& game)
     {
         game.Settle();
         return std::string();
     }},
    {"damage the season",
     [](Life& game)
     {
         game.Begin();
         game.Step(200);
         game.Win();
         game.Buy("seasonpass");
         game.Step(200);
         Life::Claim();
         game.Step(100);
         Preferences::SetText("SeasonPass", "{ no record");
         return std::string();
     }},
};

int Live(const std::string& words)
{
    LifeStart start;
    Json::Read(words, start);
    const itimerval end{{}, {start.Microseconds / 1000000, start.Microseconds % 1000000}};
    setitimer(ITIMER_REAL, &end, nullptr);
    Life game(start);
    const std::string mistake = Plans.at(start.Plan)(game);
    if (!mistake.empty())
    {
        fmt::print(stderr, "device {}: {}\n", start.Device, mistake);
        const auto& hub = dynamic_cast<const QuorvNakama::NakamaHandler&>(*CloudServiceHandler::Instance);
        fmt::print(stderr, "    ready {}, online {}, signed in {}, guest {}, account {}, copy {}\n", hub.Initialized,
                   hub.IsOnline(), hub.IsPlayerSignedIn(), World::First<QuorvNakama::NakamaAuthenticator>()->IsGuest(),
                   hub.GetUserId(), CopyMark::GetAccount());
    }
    _exit(mistake.empty() ? 0 : 1);
}

AT_START(FreshProcess::Add("life", &Live));

class PaidGoods : public testing::TestWithParam<const char*>
{
protected:
    PaidGoods()
    {
        std::string steps;
        for (int step = 0; step < Steps; ++step)
            steps += std::string(step ? ", " : "") + R"({ "_stepGoal": 1,
                "_stepRewards": [{ "EventReward": "Hammers", "RewardQuantity": 1 }],
                "_vipStepRewards": [{ "EventReward": "Shufflers", "RewardQuantity": 1 }] })";
        _files.WriteText("SeasonPass", R"({ "_eventDataType": "SeasonPassEventScriptableObject",
            "_eventID": "SeasonPass", "_startingDate": "01/2025", "_startingTimeUTC": "7:00 AM",
            "_repeatMonthlyIndefinitely": true, "_gameMode": "Match3", "_eventGoal": "CompleteLevels",
            "_eventSubType": "SeasonPass1", "_eventSteps": [)" +
                                           steps + "] }");
        _files.WriteText("LanternFair", R"({ "_eventDataType": "IAPSaleEventDataScriptableObject",
            "_eventID": "LanternFair", "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "01/01/2031 12:00 AM",
            "_numStepsForCompletion": 2, "_eventSteps": [
                { "ProductID": "event_lantern_fair",
                  "_stepRewards": [{ "EventReward": "HorizontalSweepers", "RewardQuantity": 1 }] },
                { "_stepRewards": [{ "EventReward": "Lives", "RewardQuantity": 1 }] }] })");
    }
    ~PaidGoods() override
    {
        for (const char* key : {"ADDRESS", "SERVERKEY", "HTTPKEY"})
            unsetenv((std::string("VELMORA_BACKEND_") + key).c_str());
    }

    // A new player, whose devices see the same store, and the same server where that is the local one.
    void BeginAnew()
    {
        _player = std::make_unique<TemporaryFolder>();
        std::filesystem::create_directories(_player->GetPath() / "services");
        for (const char* device : {"0", "1", "2"})
        {
            std::filesystem::create_directories(_player->GetPath() / device);
            std::filesystem::create_directory_symlink(_player->GetPath() / "services",
                                                      _player->GetPath() / device / "services");
        }
        if (GetParam() == std::string("local"))
            return;
        _server = std::make_unique<TestGameServer>();
        setenv("VELMORA_BACKEND_ADDRESS", _server->GetAddress().c_str(), 1);
        setenv("VELMORA_BACKEND_SERVERKEY", TestGameServer::ServerKey, 1);
        setenv("VELMORA_BACKEND_HTTPKEY", TestGameServer::HttpKey, 1);
    }

    // Ends on the spot after so many microseconds.
    pid_t Start(int device, int seed, int microseconds, bool hasStore, const char* plan) const
    {
        const LifeStart start{
            _player->GetPath().string(), device, seed, microseconds, hasStore, _day, _circumstances, plan};
        return FreshProcess::Start("life", Json::Write(start));
    }
    int Run(int device, int seed, const char* plan) const
    {
        constexpr int ToItsEnd = 60000000;
        return Await(Start(device, seed, ToItsEnd, true, plan));
    }
    static int Await(pid_t process)
    {
        int status = 0;
        waitpid(process, &status, 0);
        return status;
    }

    static void AwaitKill(pid_t process)
    {
        const int status = Await(process);
        EXPECT_TRUE(status == 0 || (WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM)) << "it crashed: " << status;
    }

    void Mix(int seed)
    {
        std::mt19937 luck(static_cast<unsigned>(seed));
        _day = 0;
        _circumstances = {seed % 2 == 0, seed % 3 == 0};
        if (_circumstances.HasFacebook)
        {
            EXPECT_EQ(Run(2, 1, "create an account"), 0);
        }
        for (int life = 0; life < 8; ++life)
        {
            const int device = static_cast<int>(luck() % 2);
            const auto length = [&] { return 5000 + static_cast<int>(luck() % (_server ? 300000 : 150000)); };
            if (_circumstances.SeesTwoSeasons && life == 4)
                _day = 31;
            if (_server)
            {
                static constexpr const char* Ways[] = {"ok", "ok", "ok", "lost", "lost", "13"};
                _server->Tell({"answer", "WriteStorage", Ways[luck() % 6]});
                _server->Tell({"answer", "SignInWithFacebook", luck() % 3 ? "ok" : "16"});
            }
            const pid_t first = Start(device, seed * 100 + life, length(), true, "play");
            if (_server && luck() % 2) // the other device at the same time
                AwaitKill(Start(1 - device, seed * 100 + life + 50, length(), false, "play"));
            AwaitKill(first);
        }
        if (_server)
            _server->Behave();
        Run(0, seed * 100 + 99, "settle without knowing of the other device");
        for (const int device : {1, 0, 1})
            EXPECT_EQ(Run(device, seed * 100 + 99, "settle"), 0) << "mix " << seed << ", device " << device;
        EXPECT_EQ(_server ? _server->TakeMistakes() : std::vector<std::string>(), std::vector<std::string>());
    }

private:
    Circumstances _circumstances;
    int _day = 0;
    EventFiles _files;
    std::unique_ptr<TemporaryFolder> _player;
    std::unique_ptr<TestGameServer> _server;
};
}

INSTANTIATE_TEST_SUITE_P(, PaidGoods, testing::Values("local", "real"),
                         [](const auto& suite) { return std::string(suite.param); });

// VELMORA_GOODS_MIXES=1000 does it longer, VELMORA_GOODS_SEED=7 begins with the seventh.
TEST_P(PaidGoods, AreThereExactlyOnceWhateverHappensToTwoDevices)
{
    const auto read = [](const char* name, int otherwise)
    { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; };
    const int first = read("VELMORA_GOODS_SEED", 1);
    for (int seed = first; seed < first + read("VELMORA_GOODS_MIXES", 3) && !HasFailure(); ++seed)
    {
        BeginAnew();
        Mix(seed);
    }
}

TEST_P(PaidGoods, AreBackAfterTheirEventWasDamaged)
{
    BeginAnew();
    EXPECT_EQ(Run(0, 1, "damage the season"), 0);
    EXPECT_EQ(Run(0, 2, "settle"), 0);
}
