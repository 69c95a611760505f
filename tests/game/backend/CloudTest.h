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
#include "services/Device.h"
#include "services/StandIn.h"

#include <filesystem>

// A player with several devices and one server. Each device has a folder; the server's memory is carried along.
class CloudTest : public WorldTest
{
protected:
    CloudTest() { Log::SetQuiet(true); }
    ~CloudTest() override
    {
        World::Clear();
        Log::SetQuiet(false);
    }

    // As when the game starts, whatever ran before is killed.
    void Start(int device = 0)
    {
        const DateTime now = Clock::GetUtcNow();
        World::Clear();
        const auto memoryOf = [this](int number)
        { return _folder.GetPath() / std::to_string(number) / "services" / "backend.data"; };
        if (device != _device && std::filesystem::exists(memoryOf(_device)))
        {
            std::filesystem::create_directories(memoryOf(device).parent_path());
            std::filesystem::copy_file(memoryOf(_device), memoryOf(device),
                                       std::filesystem::copy_options::overwrite_existing);
        }
        _device = device;
        Preferences::Open(_folder.GetPath() / std::to_string(device));
        Secrets::Set("nakama.deviceId", "the-player-of-this-test");
        Clock::SetUtc(std::max(now, DateTime::At(2030, 5, 17, 12)) + TimeSpan::FromMinutes(1));
        Object::Create(*Template::Find("boot/progression"));
        Object::Create(*Template::Find("boot/cloud"));
    }
    void ForgetAll()
    {
        World::Clear();
        std::filesystem::remove_all(_folder.GetPath());
    }
    static void Connect()
    {
        Step();
        Hub().Initialize();
        Pass(1);
    }
    static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
            World::Frame(0.1);
    }
    static void Tell(const std::vector<std::string>& words) { StandIn::Tell("backend", words); }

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
        for (const char* key : Marks)
            if (Preferences::GetInteger(key) != number)
                return -1;
        return number;
    }
    static void Save() { Player().SavePlayerToCloud(); }
    static int GetLevels() { return Player().GetLevelsCompleted("Match3"); }
    static void SetLevels(int levels) { Player().SetLevelsCompleted("Match3", levels); }

private:
    static constexpr const char* Marks[] = {"NUM_STARS",         "NUM_COINS",        "NUM_BOOST1",
                                            "UNLOCKED_POWERUP4", "TOTAL_WIN_STREAK", "CURRENT_AREA_INDEX"};
    TemporaryFolder _folder;
    int _device = 0;
};
