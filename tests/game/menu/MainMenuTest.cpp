/*
 * Runs the menu scene frame by frame and checks what a player sees: page turns, rewards that land
 * after a level, the picture of the area, and the calculations behind the lives timer and the
 * canvas scale. The fixture wipes the preferences and creates a new persistent progression. Tests
 * that need a certain player or tally set it before the scene loads, and finger events go through
 * Input with frames stepped in between.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Image.h"
#include "engine/interface/Input.h"
#include "engine/world/Template.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/ui/AutoClampCanvasScaler.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/common/ui/hud/NewLivesTimerView.h"
#include "game/common/ui/hud/StarsHUDView.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/common/ui/pages/HorizontalPageSwipingScrollRect.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/rewards/RewardUIManager.h"

namespace
{
class SlowServer : public Common::CloudServiceHandler, Common::ICloudIOService
{
public:
    bool HasAnswered = false;

    Task<> Initialize() override { return Task<>::Of(); }
    Task<> SaveDataBySubscriberKeysAsync(std::vector<std::string>, bool, bool, bool) override
    {
        // The save stays pending, looked at once a frame, until a test sets HasAnswered and so
        // picks the moment at which it ends.
        while (!HasAnswered)
            co_await NextFrame{};
    }
    void OnCreated() override
    {
        // One object takes both global roles, so calls through either of them arrive here.
        Instance = this;
        CloudIOService = this;
    }
};

// Presses Play in the very frame in which the save ends.
class EagerPlayer : public Component
{
public:
    void Update() override
    {
        // Switched off first, so that Play is pressed only once. The booster is written after the
        // swap was asked for and so belongs to the next level.
        SetEnabled(false);
        Common::LoadingManager::Instance->SwapScenes("StubScene", "MainMenuScene", "StubScene");
        Common::InGameStats::Instance->StatsCache.Set("NUM_BOOST1", 1);
    }
};

// The menu as the game has it, for a new player.
class MainMenuTest : public WorldTest
{
protected:
    MainMenuTest()
    {
        // The preferences have to go before the progression is created, or it could start with a
        // previous test's player. It is persistent because Open loads with Single.
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression")).MakePersistent();
    }
    static void Open()
    {
        World::LoadScene("MainMenuScene", SceneMode::Single);
        Step(2);
    }
    static Common::StatsCache& Tally() { return Common::InGameStats::Instance->StatsCache; }
    static Common::ProgressionHandler& Player() { return *Common::ProgressionHandler::Instance(); }
    static Common::MainMenuMetaController& Menu() { return *Common::MainMenuMetaController::Instance; }
    static Common::MainMenuInputController& Gate() { return *Common::MainMenuInputController::Instance; }
    static auto& Pager() { return *World::First<Common::HorizontalPageSwipingScrollRect>(); }
    static int ShownCoins() { return World::First<Common::CoinsHUDView>()->GetNumCoinsShown(); }
    static int ShownStars() { return World::First<Common::StarsHUDView>()->GetNumStarsShown(); }

    // As after a won level that brought 125 coins and a star.
    static void Win()
    {
        // A new player has 1000 coins, so the balance becomes 1125 while the tally says that 125
        // of them are new. The menu starts its display at 1125 - 125 = 1000, so both amounts must
        // agree.
        Player().AddCoins("test", 125);
        Player().AddStars("test", 1);
        Common::ProgressionHandler::SetString("LAST_GAME_MODE", "Match3");
        Tally().Set("MATCH3_LEVELS_COMPLETED", 1);
        Tally().Set("NUM_COINS", 125);
        Tally().Set("NUM_STARS", 1);
    }

    // Moves by these steps, one a frame, and lets go at the last place.
    static void Drag(std::initializer_list<float> steps)
    {
        // Starting at four fifths of the width leaves room for a drag of half a page to the left.
        Vector2 finger{Screen::GetSize().X * 0.8f, Screen::GetSize().Y * 0.5f};
        Input::Press(finger);
        Step();
        for (const float step : steps)
        {
            finger.X += step;
            Input::Move(finger);
            Step();
        }
        Input::Release(finger);
        Step();
    }
};
}

REGISTER_COMPONENT(SlowServer)
REGISTER_COMPONENT(EagerPlayer)

TEST_F(MainMenuTest, APageArrivesAfterAQuarterOfASecond)
{
    Open();
    EXPECT_TRUE(Gate().IsMainMenuOnHomePage());
    Pager().GoToPage(3);
    // The page still moves after 14 frames and rests after 16; a quarter of a second is 15 frames
    // at 60 a second.
    Step(14);
    EXPECT_FALSE(Pager().IsSwipeSettled());
    Step(2);
    EXPECT_TRUE(Pager().IsSwipeSettled());
    EXPECT_EQ(Gate().GetCurrentPageName(), "Teams");
    EXPECT_FALSE(Gate().IsMainMenuOnHomePage());
}

TEST_F(MainMenuTest, OnlyHalfAPageOrAFlickTurnsIt)
{
    const float half = Screen::GetSize().X / 2;
    // The last step tells how fast the finger was when it let go. The first two drags both cover
    // exactly half a page: ending with 10 goes back to Home, ending with 11 is a flick and turns.
    // The last one goes 60 left and 11 right and still turns to Leaderboard, as the flick decides
    // and not the whole way.
    const struct
    {
        std::initializer_list<float> Steps;
        const char* Page;
    } cases[] = {
        {{-half + 10, -10}, "Home"}, {{-half + 11, -11}, "Teams"}, {{-half - 10, -10}, "Teams"},
        {{-60, -11}, "Teams"},       {{60, 11}, "Leaderboard"},    {{-60, 11}, "Leaderboard"},
    };
    for (const auto& [steps, page] : cases)
    {
        Open();
        Drag(steps);
        Step(20);
        EXPECT_EQ(Gate().GetCurrentPageName(), page) << *steps.begin() << ", " << *(steps.end() - 1);
        EXPECT_TRUE(Pager().IsSwipeSettled());
    }
}

// It once left the strip between two pages, deaf to every finger.
TEST_F(MainMenuTest, ADialogThatOpensDuringADragLetsTheStripComeToRest)
{
    Open();
    auto& dialog = *World::First<Common::BasePopupDialogController>();
    const Vector2 finger = Screen::GetSize() * 0.5f;
    Input::Press(finger);
    Step();
    Input::Move(finger - Vector2{200, 0});
    Step();
    // The dialog opens while the finger is down, and 30 frames pass before it is lifted. The strip
    // must then rest at Home, and the flick after closing shows that it listens again.
    dialog.OpenDialog();
    Step(30);
    Input::Release(finger);
    Step(2);
    EXPECT_TRUE(Gate().IsMainMenuOnHomePage());
    dialog.CloseDialog();
    Drag({-60, -20});
    Step(20);
    EXPECT_EQ(Gate().GetCurrentPageName(), "Teams");
}

TEST_F(MainMenuTest, AfterAWonLevelAStarLandsAndThenTenCoins)
{
    Win();
    Open();
    EXPECT_EQ(ShownCoins(), 1000);
    EXPECT_EQ(ShownStars(), 0);

    std::vector<int> shown{1000};
    for (int frame = 0; frame < 360; ++frame)
    {
        Step();
        // Only changes are noted. Ten coins share 125 as five of 13 and then five of 12, since 65
        // + 60 = 125. The star must be there before the first one lands, and the tally must still
        // hold its entry when the last one does.
        if (ShownCoins() == shown.back())
            continue;
        EXPECT_EQ(ShownStars(), 1);
        EXPECT_TRUE(Tally().Has("NUM_COINS"));
        shown.push_back(ShownCoins());
    }
    const std::vector<int> expected{1000, 1013, 1026, 1039, 1052, 1065, 1077, 1089, 1101, 1113, 1125};
    EXPECT_EQ(shown, expected);
    EXPECT_FALSE(Tally().Has("NUM_COINS"));
    EXPECT_TRUE(Gate().IsInputEnabled);
}

TEST_F(MainMenuTest, WhatCannotFlyCountsAsLanded)
{
    Win();
    // A presenter that knows no destination takes over before the menu begins.
    World::LoadScene("MainMenuScene", SceneMode::Single,
                     [](bool) { Object::Create("Nowhere").Add<Common::RewardUIManager>(); });
    Step(2);
    // Nothing has a place to fly to, so the full numbers are there within two frames, and the
    // tally is used up all the same.
    EXPECT_EQ(ShownCoins(), 1125);
    EXPECT_EQ(ShownStars(), 1);
    Step(10);
    EXPECT_FALSE(Tally().Has("NUM_COINS"));
}

TEST_F(MainMenuTest, BoostersForTheNextLevelSurviveASaveThatEndsLate)
{
    auto& server = Object::Create("Server").Add<SlowServer>();
    server.GetObject().MakePersistent();
    auto& scenes = Object::Create("Scenes").Add<Common::LoadingManager>();
    scenes.GetObject().MakePersistent();
    scenes.SetActiveScene("MainMenuScene");
    Open();
    Step(20);
    // The save has been held back for 20 frames. Its answer and the player arrive together, so the
    // swap and the end of the save meet, and what the menu does then must leave the new booster in
    // the tally.
    server.HasAnswered = true;
    Object::Create("Player").Add<EagerPlayer>();
    Step(10);
    EXPECT_FALSE(Common::MainMenuMetaController::Instance);
    EXPECT_TRUE(Tally().Has("NUM_BOOST1"));
}

TEST_F(MainMenuTest, AnAreaBeyondTheMapShowsTheLastOne)
{
    // Indices count from 0 and pictures from 1: 99 is held at index 5, area_6, and -3 at index 0,
    // area_1.
    for (const auto& [stored, picture] : {std::pair{0, "areas/area_1"}, {99, "areas/area_6"}, {-3, "areas/area_1"}})
    {
        Preferences::SetInteger("CURRENT_AREA_INDEX", stored);
        Open();
        EXPECT_EQ(World::Find("CurrentArea")->Get<Image>()->Sprite.GetName(), picture) << stored;
    }
}

TEST(LivesTimer, ShowsOnlyThePartsItNeeds)
{
    // 93784 seconds are 86400 + 2 * 3600 + 3 * 60 + 4, a day, two hours, three minutes and four
    // seconds. Hours appear from exactly 3600 on, and a time below zero shows as zero.
    const std::pair<double, const char*> cases[] = {
        {93784, "01:02:03:04"}, {3600, "01:00:00"}, {3545, "59:05"}, {-5, "00:00"}};
    for (const auto& [seconds, text] : cases)
        EXPECT_EQ(Common::NewLivesTimerView::Format(TimeSpan::FromSeconds(seconds)), text);
}

TEST(CanvasScale, KeepsRoomBetweenTheLeastAndTheGreatestSize)
{
    // The first screen scales by the least width, which makes it about 2890 high, just under 2892.
    // The same rule would make the second about 2964 high, so there the greatest height decides,
    // though the width drops to about 1301, below the least.
    const std::pair<Vector2, float> cases[] = {{{1080, 2340}, 1080 / 1334.0f},
                                               {{1080, 2400}, 2400 / 2892.0f},
                                               {{1536, 2048}, 1536 / 1740.0f},
                                               {{1200, 1920}, 1920 / 2320.0f}};
    for (const auto& [screen, scale] : cases)
        EXPECT_FLOAT_EQ(Common::AutoClampCanvasScaler::ScaleFor(screen, {1334, 2320}, {1740, 2892}), scale);
}
