// The game may end at any moment between a won level and the last reward for it: every piece counts once, and every
// reward is paid once.

#include "EventsTest.h"
#include "KilledSessions.h"

using namespace Common;

namespace
{
// A thousand steps of 5 make 5000 pieces, enough for 714 levels of 7 pieces before the event is
// complete.
constexpr int Steps = 1000;
constexpr int Goal = 5;
constexpr int CoinsForStep = 3;
constexpr int StartingCoins = 1000;

class Session
{
public:
    // A session is one launch of the game upon the records in the folder. They are opened before
    // anything is created, so that the player and the events begin with what the last session
    // left.
    explicit Session(const std::filesystem::path& folder)
    {
        World::Clear();
        Preferences::Open(folder);
        Clock::SetUtc(DateTime::At(2030, 1, 2, 12));
        Object::Create(*Template::Find("boot/progression"));
        ProgressionHandler::Instance()->SetLevelsCompleted("Match3", 10);
        Json::Read(R"({"_localEventFiles": ["Gems"]})", Object::Create("Events").Add<EventManager>());
        Object::Create("Readers").Add<RemoteEventRemoteConfig>();
        EventManager::Instance->Initialize(false);
        Visit(60); // what was left open is finished
    }

    std::string FindMistake() const
    {
        const auto* gems = dynamic_cast<CollectionEventOrganizer*>(EventManager::Instance->GetEventOrganizer("Gems"));
        if (!gems)
            return "the event is gone";
        // The index counts from 0, so this adds up the progress of all 1000 steps.
        const int collected = gems->CollectionEventInstance().GetCumulativeStepProgress(Steps - 1);
        const int won = Preferences::GetInteger("WON");
        const int coins = ProgressionHandler::Instance()->GetNumCoins();
        if (collected != won)
            return fmt::format("{} pieces of {} are in the event", collected, won);
        // The division drops the unfinished step. After three levels there are 21 pieces, which is
        // 4 full steps and 12 coins, so the player must have 1012.
        if (coins != StartingCoins + won / Goal * CoinsForStep)
            return fmt::format("the player has {} coins after {} pieces", coins, won);
        return "";
    }

    void Play()
    {
        EventManager& events = *EventManager::Instance;
        events.PauseEventUpdates(false);
        ProgressionHandler::SetString(StatDescriptions::LAST_GAME_MODE, "Match3");
        events.PrepareForInGameEvents();
        World::Frame(1.0 / 60);
        StatsCache& level = InGameStats::Instance->StatsCache;
        level.Set(ProgressionHandler::GetProgressKey("Match3"), 1);
        // Seven pieces don't fit the goal of 5, so levels mostly end within a step, and some
        // finish two: from 14 to 21 pieces the steps go from 2 to 4.
        level.Set("RedGems", 7);
        events.SaveLastLevelEventProgress("NONE");
        // The tally grows by the same 7 after the event has saved them and before the next frame.
        // FindMistake compares the two, so this number and the one above must change together.
        Preferences::SetInteger("WON", Preferences::GetInteger("WON") + 7);
        World::Frame(1.0 / 60);
        Visit(60);
    }

private:
    static void Visit(int frames)
    {
        EventManager::Instance->SetUpRunningEvents();
        EventManager::Instance->RunEventUpdates();
        for (int frame = 0; frame < frames; ++frame)
            World::Frame(1.0 / 60);
    }
};
}

TEST(KilledEventTest, PaysEachRewardOnce)
{
    EventFiles files;
    std::string steps;
    // The rewards name no kind, so these tests count on coins being the default.
    for (int step = 0; step < Steps; ++step)
        steps += fmt::format(R"({}{{"_stepGoal": {}, "_stepRewards": [{{"RewardQuantity": {}}}]}})", step ? ", " : "",
                             Goal, CoinsForStep);
    files.Write("Gems", "", "[" + steps + "]");
    // Each session is made from the same folder, and the number that comes with it isn't used.
    KilledSessions::Run(
        "VELMORA_KILLED_EVENTS",
        [](const std::filesystem::path& folder, unsigned) { return std::make_unique<Session>(folder); },
        [](Session& session) { session.Play(); });
}
