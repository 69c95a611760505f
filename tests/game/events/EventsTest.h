/*
 * Gives the event tests their own content and a short way to play through events. EventFiles
 * builds a temporary content folder that links to the game's files but holds its own events, and
 * switches the game over to it for as long as it lives. EventsTest adds a plain menu, a fixed
 * clock and a player, and its helpers follow the course of the game: write files, Start, Visit,
 * Play, Visit again. Start drops the running manager but keeps what is stored, so calling it again
 * acts like a new launch.
 */
#pragma once

#include "TemporaryFolder.h"
#include "game/common/ui/PlayerTest.h"

#include "engine/core/AssetFolders.h"
#include "game/backend/NakamaHandler.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "game/events/manager/RemoteEventRemoteConfig.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

// The game's content with other events: those that a test writes.
class EventFiles
{
public:
    EventFiles()
    {
        // These folders are made anew or left out instead of being linked. A link to one of them
        // would lead what a test writes into the game's real content. Thus "settings/events" isn't
        // linked, and none of the game's own events are there.
        const std::vector<std::string> own = {"settings", "templates", "settings/events"};
        const auto link = [&](const std::string& folder)
        {
            std::filesystem::create_directory(_content.GetPath() / folder);
            for (const auto& entry : std::filesystem::directory_iterator(_contentBefore / folder))
                if (const auto name = std::filesystem::path(folder) / entry.path().filename();
                    std::ranges::find(own, name.string()) == own.end())
                    std::filesystem::create_symlink(entry.path(), _content.GetPath() / name);
        };
        link("");
        link("settings");
        link("templates");
        // A menu with a single empty page: just enough for code that needs a menu, with nothing in
        // it that would have to be waited for.
        _content.Write("templates/resting_menu.json", R"({
            "Components": { "Canvas": {}, "MainMenuInputController": { "_mainMenuScrollView": "Pages" } },
            "Children": [{ "Name": "Pages", "Components": { "Rectangle": {}, "HorizontalPageSwipingScrollRect": {
                "Content": "Pages/Home", "_pages": ["Pages/Home"], "_startingPage": "Pages/Home" } },
              "Children": [{ "Name": "Home", "Components": {
                "Rectangle": {}, "Canvas": {}, "CanvasGroup": {}, "BasePageController": {} } }] }] })");
        AssetFolders::Set(_content.GetPath(), AssetFolders::GetBuilt());
    }
    ~EventFiles()
    {
        // The world and the remembered templates go before the old content returns, so nothing
        // made from the temporary files is left for the next test.
        World::Clear();
        Template::ForgetAll();
        AssetFolders::Set(_contentBefore, AssetFolders::GetBuilt());
    }
    EventFiles(const EventFiles&) = delete;
    EventFiles& operator=(const EventFiles&) = delete;

    // Fields beside those of a collection event that runs for a week from 1 January 2030 and starts without a dialog.
    void Write(const std::string& name, const std::string& fields = "", const std::string& steps = TwoSteps)
    {
        Names.push_back(name);
        // The given fields come last. A key that is already among the standard ones then stands
        // twice in the file, and the tests count on the later value, for example for another
        // "_endTimeUTC".
        _content.Write("settings/events/" + name + ".json",
                       R"({ "_eventDataType": "CollectionEventDataScriptableObject", "_eventGoal": "RedGems",
                            "_eventIconKey": "RubyRush", "_eventDialogKey": "RubyRush",
                            "_startTimeUTC": "01/01/2030 12:00 AM", "_endTimeUTC": "08/01/2030 12:00 AM",
                            "_eventSteps": )" +
                           steps + (fields.empty() ? "" : ", ") + fields + "}");
    }
    void WriteText(const std::string& name, const std::string& text)
    {
        Names.push_back(name);
        _content.Write("settings/events/" + name + ".json", text);
    }
    // The events that the next Start passes to the manager. Clearing it takes them out of the
    // game, though their files and the player's records remain.
    std::vector<std::string> Names;

    static inline const std::string TwoSteps =
        R"([{ "_stepGoal": 10, "_stepRewards": [{ "EventReward": "Coins", "RewardQuantity": 100 }] },
            { "_stepGoal": 20, "_stepRewards": [{ "EventReward": "Bombs", "RewardQuantity": 2 }] }])";

private:
    TemporaryFolder _content;
    // It is read before the constructor's body sets the new folder, for the links and the
    // destructor both need the old one.
    const std::filesystem::path _contentBefore = AssetFolders::GetContent();
};

// A player who knows ten levels, on Wednesday, 2 January 2030, and the events without anything to see.
class EventsTest : public PlayerTest
{
protected:
    using State = Common::BaseEventOrganizer::EventState;

    EventFiles Files;

    EventsTest()
    {
        // Files is already built here, so the temporary content is in force and "resting_menu" can
        // be found. The base class's menu goes first, with a frame in between, so that the two
        // don't meet.
        Menu.GetObject().Destroy();
        Step();
        Object::Create(*Template::Find("resting_menu"));
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
        Player().SetLevelsCompleted("Match3", 10);
        Player().SetString(Common::StatDescriptions::LAST_GAME_MODE, "Match3");
    }

    static bool IsMenuOpen() { return Common::MainMenuInputController::Instance->IsInputEnabled; }
    static Common::EventManager& Events() { return *Common::EventManager::Instance; }
    static Common::CollectionEventOrganizer* Find(const std::string& name)
    {
        // The result is null for an event that doesn't exist and also for one that isn't a
        // collection event.
        return dynamic_cast<Common::CollectionEventOrganizer*>(Events().GetEventOrganizerFromAll(name));
    }

    // Without it no event is deleted: it leaves the server first.
    static void StartCloud()
    {
        Object::Create(*Template::Find("boot/cloud"));
        Step();
        dynamic_cast<QuorvNakama::NakamaHandler&>(*Common::CloudServiceHandler::Instance).Initialize();
        Step(60);
    }
    // As when the game starts; what is remembered stays.
    void Start()
    {
        if (Common::EventManager::Instance)
        {
            Common::EventManager::Instance->GetObject().Destroy();
            Common::RemoteEventRemoteConfig::Instance->GetObject().Destroy();
            // The counts of the last level would otherwise live on into the new start, since this
            // object isn't made anew.
            Common::InGameStats::Instance->ClearCache();
            Step();
        }
        Object& object = Object::Create("Events");
        std::string names;
        for (const std::string& name : Files.Names)
            names += (names.empty() ? "\"" : ", \"") + name + "\"";
        // With Gems and Others in Names, the list reads "Gems", "Others" in that order. The
        // manager is filled before the reader of the remote configuration is made and the fetch
        // begins, and the 30 frames give the answer time to be applied.
        Json::Read("{\"_localEventFiles\": [" + names +
                       R"(], "_eventIconDictionary": "EventIcons", "_eventDialogDictionary": "EventDialogs"})",
                   object.Add<Common::EventManager>());
        Object::Create("Readers").Add<Common::RemoteEventRemoteConfig>();
        RemoteConfig::Fetch();
        Step(30);
    }
    // The main menu opens and everything has its time.
    static void Visit(int frames = 240)
    {
        Events().SetUpRunningEvents();
        Step();
        Events().RunEventUpdates();
        Step(frames);
    }
    static void Leave() { Events().PauseEventUpdates(false); }
    static void Play(int redGems, bool isWon = true, const std::string& difficulty = "NONE")
    {
        Leave();
        Events().PrepareForInGameEvents();
        Common::StatsCache& level = Common::InGameStats::Instance->StatsCache;
        // Without this, gems of an earlier level would be counted once more.
        level.Clear();
        level.Set("RedGems", redGems);
        // A lost level keeps its gems in the cache but is never marked as won, and its progress
        // isn't saved.
        if (!isWon)
            return;
        level.Set(Common::ProgressionHandler::GetProgressKey("Match3"), 1);
        Events().SaveLastLevelEventProgress(difficulty);
    }
    // This moves the clock and runs no frames: nothing notices the new time before the next Visit
    // or Start.
    static void Wait(double days) { Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(days)); }
};
