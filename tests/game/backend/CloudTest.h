#pragma once

#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "engine/world/Template.h"
#include "game/backend/NakamaAuthenticator.h"
#include "game/backend/NakamaDataManager.h"
#include "game/backend/NakamaHandler.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "engine/world/Pace.h"
#include "services/Device.h"
#include "services/StandIn.h"
#include "services/TestGameServer.h"

#include <chrono>
#include <filesystem>

// A player with several devices and one server. Each device has a folder; the memory of the server that comes with the
// game is carried along. With "real" as its parameter, the game plays over the network instead.
class CloudTest : public WorldTest, public testing::WithParamInterface<const char*>
{
protected:
    // Only TakeUp adds this to the clock, while GetRightTime subtracts it at once. So set it
    // before the device is taken up: a new value for the device in use moves the right time, not
    // its clock.
    std::map<int, TimeSpan> ClocksAhead; // by device

    CloudTest()
    {
        Log::SetQuiet(true);
        if (GetParam() == std::string("real"))
            StartServer();
    }
    ~CloudTest() override
    {
        World::Clear();
        Log::SetQuiet(false);
        EXPECT_EQ(_server ? _server->TakeMistakes() : std::vector<std::string>(), std::vector<std::string>());
        // The environment belongs to the whole process, so a "local" test that runs after a "real"
        // one would still find the address and keys there.
        for (const char* key : {"ADDRESS", "SERVERKEY", "HTTPKEY"})
            unsetenv((std::string("VELMORA_BACKEND_") + key).c_str());
    }

    // As when the game starts, whatever ran before is killed.
    void Start(int device = 0)
    {
        TakeUp(device);
        Secrets::Set("nakama.deviceId", "the-player-of-this-test");
        Object::Create(*Template::Find("boot/progression"));
        Object::Create(*Template::Find("boot/cloud"));
    }
    // Nothing runs on it yet.
    void TakeUp(int device)
    {
        // Read before the world is cleared and while _device is still the former one, whose lead
        // over the right time has to come off.
        const DateTime now = GetRightTime();
        World::Clear();
        const auto memoryOf = [this](int number) { return GetFolderOf(number) / "services" / "backend.data"; };
        if (_server)
            _server->Behave();
        // Only the backend's memory moves to the next device, over any older one there;
        // preferences and all else stay in the folder they were written in.
        if (device != _device && std::filesystem::exists(memoryOf(_device)))
        {
            std::filesystem::create_directories(memoryOf(device).parent_path());
            std::filesystem::copy_file(memoryOf(_device), memoryOf(device),
                                       std::filesystem::copy_options::overwrite_existing);
        }
        _device = device;
        Preferences::Open(GetFolderOf(device));
        // Each start is a minute later than the last, and never before noon of that day in 2030.
        // If the right time is 12:05 and the device is two hours ahead, its clock shows 14:06, and
        // GetRightTime then gives 12:06.
        Clock::SetUtc(std::max(now, DateTime::At(2030, 5, 17, 12)) + TimeSpan::FromMinutes(1) + ClocksAhead[device]);
    }
    DateTime GetRightTime() { return Clock::GetUtcNow() - ClocksAhead[_device]; }
    std::filesystem::path GetFolderOf(int device) const { return _folder.GetPath() / std::to_string(device); }
    void ForgetAll()
    {
        World::Clear();
        std::filesystem::remove_all(_folder.GetPath());
        if (_server)
            StartServer();
    }
    void ForgetAccounts() // as another server would
    {
        const DateTime now = Clock::GetUtcNow();
        World::Clear();
        Clock::SetUtc(now);
        // Every device's folder may hold a memory carried along earlier, so all of them go; a
        // folder without one is passed over. The preferences stay, so the devices still have their
        // records.
        for (const auto& device : std::filesystem::directory_iterator(_folder.GetPath()))
            std::filesystem::remove(device.path() / "services" / "backend.data");
        if (_server)
            _server->Tell({"forget"});
    }
    void MoveToRealServer()
    {
        const DateTime now = Clock::GetUtcNow();
        World::Clear();
        Clock::SetUtc(now);
        StartServer();
    }
    void Connect()
    {
        Step();
        Hub().Initialize();
        Pass(1);
    }
    void Pass(double seconds)
    {
        // Ten steps of 0.1 add up to slightly less than 1 in binary, so Pass(1) runs eleven
        // frames.
        for (double passed = 0; passed < seconds; passed += 0.1)
            Frame(0.1, true);
    }
    // A real server answers in real time. Whoever awaits it leaves it that, and no time passes in the game; where the
    // server is silent, others still get a moment for their answers.
    void Frame(double seconds, bool awaitsServer = false)
    {
        // The server gets the right time, without the lead of the device's clock, so that the two
        // can disagree as they would for a player whose clock is wrong.
        if (_server)
            _server->SetTime(GetRightTime());
        World::Frame(seconds);
        const auto isWaiting = [this] { return _server && Pace::IsKept(); };
        if (!awaitsServer && isWaiting() && !_server->IsSilent())
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // Only rounds in which the server is silent use up patience: it is given up after 15 of
        // them, at least 3 ms. While it isn't silent, the loop goes on until Pace is no longer
        // kept.
        for (int patience = 15; awaitsServer && isWaiting() && patience > 0; patience -= _server->IsSilent())
        {
            std::this_thread::sleep_for(std::chrono::microseconds(200));
            World::Frame(0);
        }
    }
    void Tell(const std::vector<std::string>& words)
    {
        if (_server)
            _server->Tell(words);
        else
            StandIn::Tell("backend", words);
    }

    static QuorvNakama::NakamaHandler& Hub()
    {
        return dynamic_cast<QuorvNakama::NakamaHandler&>(*Common::CloudServiceHandler::Instance);
    }
    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }

    // Every part of a test's record tells its number, so that one made of two halves is noticed.
    static void Change(int number)
    {
        for (const char* key : Marks)
            Preferences::SetInteger(key, number);
    }
    static int GetNumber() // -1: it isn't whole
    {
        const int number = Preferences::GetInteger(Marks[0]);
        // With 0 in all marks but 1000 coins the record counts as whole and gives 0. With 5 in the
        // first mark and 4 in any other it gives -1, and so it does with 5 everywhere but 1000
        // coins.
        const bool isNew = number == 0 && Player().GetNumCoins() == CoinsToBeginWith; // a new player's, from an account
        for (const char* key : Marks)
            if (Preferences::GetInteger(key) != number && !(isNew && key == std::string("NUM_COINS")))
                return -1;
        return number;
    }
    template <class T>
    void Await(const Task<T>& task)
    {
        // At most 600 frames, a minute of the game's time. The task may still be unfinished
        // afterwards, which is why Succeeds asks IsDone before it takes the result.
        for (int frame = 0; frame < 600 && !task.IsDone(); ++frame)
            Frame(0.1, true);
    }
    bool Succeeds(const Task<bool>& task)
    {
        Await(task);
        return task.IsDone() && task.GetResult();
    }
    static void Save() { Player().SavePlayerToCloud(); }
    static int GetLevels() { return Player().GetLevelsCompleted("Match3"); }
    static void SetLevels(int levels) { Player().SetLevelsCompleted("Match3", levels); }

private:
    static constexpr int CoinsToBeginWith = 1000;
    static constexpr const char* Marks[] = {"NUM_STARS",         "NUM_COINS",        "NUM_BOOST1",
                                            "UNLOCKED_POWERUP4", "TOTAL_WIN_STREAK", "CURRENT_AREA_INDEX"};
    TemporaryFolder _folder;
    int _device = 0;
    std::unique_ptr<TestGameServer> _server;

    // Replaces any former server and points the environment at the new one. Whoever calls this in
    // the middle of a test has to call Start again, as the world was cleared before.
    void StartServer()
    {
        _server = std::make_unique<TestGameServer>();
        setenv("VELMORA_BACKEND_ADDRESS", _server->GetAddress().c_str(), 1);
        setenv("VELMORA_BACKEND_SERVERKEY", TestGameServer::ServerKey, 1);
        setenv("VELMORA_BACKEND_HTTPKEY", TestGameServer::HttpKey, 1);
    }
};

// The parameter also becomes the end of the test's name, as in "/local" or "/real", so each value
// must be unique and made of letters, digits or underscores.
#define ON_EACH_SERVER(Suite)                                                                                          \
    INSTANTIATE_TEST_SUITE_P(, Suite, testing::Values("local", "real"),                                                \
                             [](const auto& suite) { return std::string(suite.param); })
