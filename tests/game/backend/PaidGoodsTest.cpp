// Two devices of one player share an account and a store. He wins, buys and takes rewards on either, while the network
// fails, answers are lost and the game is killed at any moment: in the end the goods of each paid order are there exactly
// once, and each reward together with its mark, or neither.

#include "FreshProcess.h"
#include "PaidSeason.h"

#include "engine/device/Secrets.h"
#include "engine/interface/Canvas.h"
#include "engine/world/Pace.h"
#include "game/backend/CopyMark.h"
#include "game/backend/NakamaAuthenticator.h"
#include "game/backend/NakamaHandler.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "services/Device.h"
#include "services/TestGameServer.h"

#include <random>
#include <sys/time.h>
#include <sys/wait.h>

using namespace Common;

namespace
{
// Shared by the devices and the plan that creates the account, so that all of them arrive at the
// same one.
constexpr const char* Facebook = "the player's friends";

// What makes one player's life different from another's.
struct Circumstances
{
    // Each device has an account of its own beside, and is let in there when Facebook is silent.
    bool HasFacebook = false;
    bool SeesTwoSeasons = false;

    FIELDS(HasFacebook, SeesTwoSeasons)
};

// Crosses into a new process as JSON, so a field that isn't listed in FIELDS arrives with its
// default. Plan has to be a key of Plans.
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
        // Without Facebook both devices give the same id and so share an account. With it each has
        // its own, and only Facebook brings them together.
        Secrets::Set("nakama.deviceId", _circumstances.HasFacebook
                                            ? fmt::format("device-of-the-player-{}", start.Device)
                                            : "the-player-of-this-test");
        // Life 3 of mix 7 has seed 703 and begins at minute 3, the one beside it with 753 at
        // minute 53. Settling has 99 and so comes after all of them.
        Clock::SetUtc(PaidSeason::FirstDay + TimeSpan::FromDays(start.Day) + TimeSpan::FromMinutes(start.Seed % 100));
        for (const char* part : {"boot/progression", "boot/cloud", "boot/purchases"})
            Object::Create(*Template::Find(part));
        if (_circumstances.HasFacebook)
        {
            auto& accounts = *World::First<QuorvNakama::NakamaAuthenticator>();
            accounts.SetAuthType(AuthTypes::FACEBOOK);
            accounts.SetLoginData(AuthTypes::FACEBOOK, Facebook);
        }
        PaidSeason::Start();
    }
    void Begin()
    {
        Step(1);
        if (_hasStore)
            IAPManager::Instance->Initialize();
        CloudServiceHandler::Instance->Initialize();
        PaidSeason::OpenMenu();
    }
    // About 7 of 60 frames do something, some 47 in a whole run of 400. Most lives are meant to be
    // cut short by the timer, so nothing is judged here.
    void Play()
    {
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
            case 0: PaidSeason::WinLevel(); break;
            case 1: PaidSeason::TakeGifts(); break;
            case 2: Buy(PaidSeason::Products[Draw(6)]); break;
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
        // Up to a second of real waiting in each frame, where playing allows 2 ms.
        _patience = 10000;
        Begin();
        // Each save gets 150 frames, 2.5 seconds of the game, to be answered before the next. What
        // one round takes over from the server can thus be saved by a later one.
        for (int round = 0; round < 3; ++round)
        {
            Step(150);
            Player().SavePlayerToCloud();
        }
        Step(150);
        return FindMistake();
    }

    void Buy(const char* product)
    {
        if (_hasStore)
            IAPManager::Instance->PurchaseProduct(product, {}, {}, {});
    }
    // Runs frames of a sixtieth of a second. As long as Pace is kept, it sleeps 0.1 ms and lets
    // the game advance by the same, until the patience is used up. Without this a frame would be
    // over long before a real server could answer.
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
    // The seed repeats the draws, but not the moment of the end, which is measured in real time.
    std::minstd_rand _luck;
    bool _hasStore;
    Circumstances _circumstances;
    int _patience = 20; // steps of 0.1 ms in each frame
    Ref<Object> _level;

    int Draw(int below) { return static_cast<int>(_luck() % static_cast<unsigned>(below)); }
    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }

    // While one runs, nothing is taken over.
    void BeginOrEndLevel()
    {
        if (_level)
            return _level->Destroy();
        _level = &Object::Create("Level");
        auto& scenes = _level->Add<LoadingManager>();
        // The scene is listed as one of a game mode before it becomes the active one.
        Json::Read(R"({"_gameModeScenes": ["Level"]})", scenes);
        scenes.SetActiveScene("Level");
    }

    void Trouble()
    {
        // Repeated entries weigh more: half of the draws hit WriteStorage and two in five are
        // lost, so one in five is a lost write. The braces below draw from left to right, which
        // keeps a seed's sequence the same.
        static constexpr const char* Requests[] = {"WriteStorage", "WriteStorage", "ReadStorage", "SignInWithDevice"};
        static constexpr const char* Ways[] = {"lost", "lost", "ok", "fail", "13"};
        StandIn::Tell("backend", {"answer", Requests[Draw(4)], Ways[Draw(5)]});
    }
    // Judges by the store's own list of orders. One that is still open is a mistake in itself, and
    // its product is expected among the goods as well. The result is empty only if both checks
    // find nothing.
    std::string FindMistake() const
    {
        const std::vector<PaidSeason::Order> orders = PaidSeason::ReadOrders();
        std::vector<std::string> products;
        for (const PaidSeason::Order& order : orders)
            products.push_back(order.ProductId);
        const auto open = std::ranges::count_if(orders, &PaidSeason::Order::IsOpen);
        return (open ? fmt::format("{} open orders. ", open) : "") +
               PaidSeason::FindMistake(products, !_circumstances.SeesTwoSeasons);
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
         PaidSeason::WinLevel();
         game.Buy("seasonpass");
         game.Step(200);
         PaidSeason::TakeGifts();
         game.Step(100);
         // Has to be the last step: the process ends right after it, so the game gets no frame in
         // which to write the season over this text.
         Preferences::SetText("SeasonPass", "{ no record");
         return std::string();
     }},
};

// What a fresh process runs instead of the tests. It reads its start, arms the timer, follows the
// plan and reports by its exit code.
int Live(const std::string& words)
{
    LifeStart start;
    Json::Read(words, start);
    // The empty first part means that the timer fires once. 60000000 becomes 60 seconds and 0
    // microseconds, while 0 in all would switch it off.
    const itimerval end{{}, {start.Microseconds / 1000000, start.Microseconds % 1000000}};
    setitimer(ITIMER_REAL, &end, nullptr);
    // Made after the timer is set, so that starting up can be cut off too.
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
    // Leaves without destructors, so that nothing is saved on the way out that a killed game
    // wouldn't have saved either.
    _exit(mistake.empty() ? 0 : 1);
}

// The name has to match the one PaidGoods::Start gives.
AT_START(FreshProcess::Add("life", &Live));

class PaidGoods : public testing::TestWithParam<const char*>
{
protected:
    // The variables belong to the whole test process and would otherwise lead later tests to a
    // server that is gone.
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
        // 0 and 1 are the devices played on. 2 only creates the Facebook account, so neither of
        // them has seen it before.
        for (const char* device : {"0", "1", "2"})
        {
            std::filesystem::create_directories(_player->GetPath() / device);
            std::filesystem::create_directory_symlink(_player->GetPath() / "services",
                                                      _player->GetPath() / device / "services");
        }
        if (GetParam() == std::string("local"))
            return;
        _server = std::make_unique<TestGameServer>();
        // Set before a life starts, since its process inherits them.
        setenv("VELMORA_BACKEND_ADDRESS", _server->GetAddress().c_str(), 1);
        setenv("VELMORA_BACKEND_SERVERKEY", TestGameServer::ServerKey, 1);
        setenv("VELMORA_BACKEND_HTTPKEY", TestGameServer::HttpKey, 1);
    }

    // Ends on the spot after so many microseconds.
    pid_t Start(int device, int seed, int microseconds, bool hasStore, const char* plan) const
    {
        // The values go by the order of the fields in LifeStart, so a new field has to be put in
        // at the same place here.
        const LifeStart start{
            _player->GetPath().string(), device, seed, microseconds, hasStore, _day, _circumstances, plan};
        return FreshProcess::Start("life", Json::Write(start));
    }
    int Run(int device, int seed, const char* plan) const
    {
        // A plan that hangs is killed after a minute. Its status is then not 0, and a caller that
        // checks it fails.
        constexpr int ToItsEnd = 60000000;
        return Await(Start(device, seed, ToItsEnd, true, plan));
    }
    // Gives the raw status of waitpid, not the exit code. It is 0 only for a process that ended by
    // itself with 0.
    static int Await(pid_t process)
    {
        int status = 0;
        waitpid(process, &status, 0);
        return status;
    }

    // For lives that may be cut short: the timer's signal is as good as a proper end, any other
    // signal or exit code is a failure.
    static void AwaitKill(pid_t process)
    {
        const int status = Await(process);
        EXPECT_TRUE(status == 0 || (WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM)) << "it crashed: " << status;
    }

    void Mix(int seed)
    {
        std::mt19937 luck(static_cast<unsigned>(seed));
        _day = 0;
        // Seed 1 has neither, 2 has Facebook, 3 sees two seasons and 6 has both. The three mixes
        // run by default thus leave out the two together.
        _circumstances = {seed % 2 == 0, seed % 3 == 0};
        if (_circumstances.HasFacebook)
        {
            EXPECT_EQ(Run(2, 1, "create an account"), 0);
        }
        for (int life = 0; life < 8; ++life)
        {
            const int device = static_cast<int>(luck() % 2);
            // From 5 ms to just under 155, or 305 with a server, so that the end may fall into
            // starting up as well as into play.
            const auto length = [&] { return 5000 + static_cast<int>(luck() % (_server ? 300000 : 150000)); };
            // The day stays at 31 for the remaining lives and for settling.
            if (_circumstances.SeesTwoSeasons && life == 4)
                _day = 31;
            if (_server)
            {
                static constexpr const char* Ways[] = {"ok", "ok", "ok", "lost", "lost", "13"};
                _server->Tell({"answer", "WriteStorage", Ways[luck() % 6]});
                _server->Tell({"answer", "SignInWithFacebook", luck() % 3 ? "ok" : "16"});
            }
            const pid_t first = Start(device, seed * 100 + life, length(), true, "play");
            // Goes without the store, whose file the first life is using. The 50 gives it other
            // draws. It is awaited first, but both run side by side, and each has to be awaited
            // once.
            if (_server && luck() % 2) // the other device at the same time
                AwaitKill(Start(1 - device, seed * 100 + life + 50, length(), false, "play"));
            AwaitKill(first);
        }
        // The server's last orders to fail would otherwise still hold while the devices settle.
        if (_server)
            _server->Behave();
        // Not judged, because device 1 may hold orders or rewards that it hasn't sent yet. From
        // then on each device has to be right, and device 1 still has to be when it comes back
        // after device 0.
        Run(0, seed * 100 + 99, "settle without knowing of the other device");
        for (const int device : {1, 0, 1})
            EXPECT_EQ(Run(device, seed * 100 + 99, "settle"), 0) << "mix " << seed << ", device " << device;
        EXPECT_EQ(_server ? _server->TakeMistakes() : std::vector<std::string>(), std::vector<std::string>());
    }

private:
    Circumstances _circumstances;
    int _day = 0;
    PaidSeason _season;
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
    // Stops at the first mix that fails, whose number is in the message. With a seed of 7 and
    // nothing else set it runs 7, 8 and 9.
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
    // The same device goes on from the unreadable season and has to get back what its orders paid
    // for.
    EXPECT_EQ(Run(0, 2, "settle"), 0);
}
