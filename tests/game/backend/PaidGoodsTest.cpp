// Two devices of one player share an account and a store. He wins, buys and takes rewards on either, while the network
// fails, answers are lost and the game is killed at any moment: in the end the goods of each paid order are there exactly
// once, and each reward together with its mark, or neither.

#include "game/events/EventsTest.h"

#include "engine/device/Secrets.h"
#include "engine/world/Pace.h"
#include "game/backend/NakamaHandler.h"
#include "game/common/purchases/IAPManager.h"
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

// The game on one device, from a start to its end.
class Life
{
public:
    enum class Store
    {
        Open,
        Closed // two games at once can't share the file that stands for the store
    };

    Life(const std::filesystem::path& player, int device, unsigned seed, Store store) : _luck(seed), _store(store)
    {
        World::Clear();
        Preferences::Open(player / std::to_string(device));
        Secrets::Set("nakama.deviceId", "the-player-of-this-test");
        // Halfway a new season begins.
        Clock::SetUtc(DateTime::At(2030, seed % 100 % 50 < 4 ? 5 : 6, 17, 12) + TimeSpan::FromMinutes(seed % 100));
        for (const char* part : {"boot/progression", "boot/cloud", "boot/purchases"})
            Object::Create(*Template::Find(part));
        Json::Read(R"({"_localEventFiles": ["SeasonPass"]})", Object::Create("Events").Add<EventManager>());
        Object::Create("Readers").Add<RemoteEventRemoteConfig>();
        EventManager::Instance->Initialize(false);
    }
    void Begin()
    {
        Step(1);
        if (_store == Store::Open)
            IAPManager::Instance->Initialize();
        CloudServiceHandler::Instance->Initialize();
        EventManager::Instance->SetUpRunningEvents();
        EventManager::Instance->RunEventUpdates();
    }
    void Play()
    {
        static constexpr const char* Products[] = {"coins_pouch", "coins_pouch", "offer_welcome", "seasonpass"};
        Begin();
        for (int frame = 0; frame < 400; ++frame)
        {
            switch (Draw(60))
            {
            case 0: Win(); break;
            case 1: Claim(); break;
            case 2: Buy(Products[Draw(4)]); break;
            case 3: Device::SetOnline(!Device::IsOnline()); break;
            case 4: Trouble(); break;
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
        if (_store == Store::Open)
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
    Store _store;
    int _patience = 20; // steps of 0.1 ms in each frame

    int Draw(int below) { return static_cast<int>(_luck() % static_cast<unsigned>(below)); }
    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    static SeasonPassEventOrganizer& Season()
    {
        return dynamic_cast<SeasonPassEventOrganizer&>(*EventManager::Instance->GetEventOrganizerFromAll("SeasonPass"));
    }

    void Trouble()
    {
        static constexpr const char* Requests[] = {"WriteStorage", "WriteStorage", "ReadStorage", "SignInWithDevice"};
        static constexpr const char* Ways[] = {"lost", "lost", "ok", "fail", "13"};
        StandIn::Tell("backend", {"answer", Requests[Draw(4)], Ways[Draw(5)]});
    }
    static std::string FindMistake()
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
        compare("coins", Player().GetNumCoins(), StartingCoins + 1000 * orders.Count("coins_pouch") + 3000 * offers);
        compare("rockets", Player().GetBoostCount(1), 2 * offers);
        compare("one-time offers", static_cast<int>(Player().GetOneTimePurchasesHashSet().size()), offers);

        // The last season counts too, as far as the copy knows it.
        std::vector<SeasonPassEventSaveData> seasons{Season().SeasonPassProgress()};
        for (const EventRun& run : Season().SeasonPassProgress().OtherRuns)
            Json::Read(run.Progress, seasons.emplace_back());
        EventIAPResultsSaveData waiting; // a second pass is for the next season
        Json::Read(Preferences::GetText(EventIAPResultsSaveData::EVENT_IAP_RESULTS), waiting);
        int passes = static_cast<int>(waiting.EventIAPResults.size());
        int gifts = 0;
        int goldenGifts = 0;
        for (const SeasonPassEventSaveData& season : seasons)
        {
            passes += season.IsVipActive;
            for (const SeasonPassEventStepSaveData& step : season.EventGoalProgress)
            {
                gifts += step.StepRewardGiven;
                goldenGifts += step.VipStepRewardGiven;
            }
        }
        compare("passes", passes, orders.Count("seasonpass"));
        compare("gifts", Player().GetPowerupCount(1), gifts);
        compare("golden gifts", Player().GetPowerupCount(4), goldenGifts);
        compare("stars", Player().GetNumStars(), Player().GetLevelsCompleted("Match3"));
        return mistakes;
    }
};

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
        for (const char* device : {"0", "1"})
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

    // In a process of its own, which ends on the spot after so many microseconds.
    template <class Act>
    pid_t Run(int device, unsigned seed, long life, Life::Store store, Act act) const
    {
        const std::unique_lock<std::mutex> pause = _server ? _server->Pause() : std::unique_lock<std::mutex>();
        const pid_t process = fork();
        if (process != 0)
            return process;
        Log::SetQuiet(true);
        const itimerval end{{}, {life / 1000000, life % 1000000}};
        setitimer(ITIMER_REAL, &end, nullptr);
        Life game(_player->GetPath(), device, seed, store);
        const std::string mistake = act(game);
        if (!mistake.empty())
            fmt::print(stderr, "device {}: {}\n", device, mistake);
        _exit(mistake.empty() ? 0 : 1);
    }
    static int Await(pid_t process)
    {
        int status = 0;
        waitpid(process, &status, 0);
        return status;
    }

    void Mix(unsigned seed)
    {
        std::mt19937 luck(seed);
        const auto play = [](Life& game)
        {
            game.Play();
            return std::string();
        };
        for (int life = 0; life < 8; ++life)
        {
            const int device = static_cast<int>(luck() % 2);
            const auto length = [&] { return 5000 + static_cast<long>(luck() % (_server ? 300000 : 150000)); };
            if (_server)
                _server->Tell({"answer", "WriteStorage", luck() % 3 ? "ok" : "lost"});
            const pid_t first = Run(device, seed * 100 + life, length(), Life::Store::Open, play);
            if (_server && luck() % 2) // the other device at the same time
                Await(Run(1 - device, seed * 100 + life + 50, length(), Life::Store::Closed, play));
            Await(first);
        }
        if (_server)
            _server->Behave();
        const auto run = [&](int device, auto act)
        { return Await(Run(device, seed * 100 + 99, ToItsEnd, Life::Store::Open, act)); };
        run(0, // which can't know yet what the other one holds
            [](Life& game)
            {
                game.Settle();
                return std::string();
            });
        for (const int device : {1, 0, 1})
            EXPECT_EQ(run(device, [](Life& game) { return game.Settle(); }), 0)
                << "mix " << seed << ", device " << device;
        EXPECT_EQ(_server ? _server->TakeMistakes() : std::vector<std::string>(), std::vector<std::string>());
    }

    static constexpr long ToItsEnd = 60000000;

private:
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
        Mix(static_cast<unsigned>(seed));
    }
}

TEST_P(PaidGoods, AreBackAfterTheirEventWasDamaged)
{
    BeginAnew();
    const auto play = [](Life& game)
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
    };
    EXPECT_EQ(Await(Run(0, 1, ToItsEnd, Life::Store::Open, play)), 0);
    EXPECT_EQ(Await(Run(0, 2, ToItsEnd, Life::Store::Open, [](Life& game) { return game.Settle(); })), 0);
}
