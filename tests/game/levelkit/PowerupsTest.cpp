/*
 * Drives the kit's boosts, powerups, powerup screen and stepping helper with small components that
 * record what is called on them. TestBoost counts its uses and TestPowerup appends a word per call
 * to one string, so that a test can check which calls arrive and in what order. Fields that
 * content would fill are set by name before the code that reads them runs, and Step lets time pass
 * where the boosts are spaced out.
 */
#include "LevelKitTest.h"

#include "game/levelkit/Utils.h"
#include "game/levelkit/boosts/BoostsManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/levelkit/powerups/UsePowerupScreen.h"

namespace
{
class TestBoost : public Boost
{
public:
    int Uses = 0;
    // While this is true IsDone answers false, which holds the manager unfinished even after the
    // boost was used.
    bool Lasts = false;
    void Use() override { ++Uses; }
    bool IsDone() override { return !Lasts; }
};

// Strikes what is under the pointer, if there is anything.
class TestPowerup : public Powerup
{
public:
    // Each call adds its word and a blank, so comparing with "use down up done " checks the order
    // as well as the number of calls.
    std::string Calls;
    bool Animates = false;
    void Use() override { Calls += "use "; }
    void OnComplete() override { Calls += "done "; }
    void MouseDown() override { Calls += "down "; }
    void MouseUp() override { Calls += "up "; }
    void OnButtonClicked() override { Calls += "button "; }
    bool IsAnimating() override { return Animates; }
};

class KitPowerupsTest : public LevelKitTest
{
};
}

REGISTER_COMPONENT(TestBoost)
REGISTER_COMPONENT(TestPowerup)

TEST_F(KitPowerupsTest, ChosenBoostersActOneAfterAnother)
{
    Object& object = Object::Create("Boosts");
    std::vector<TestBoost*> boosts;
    for (int number = 1; number <= 3; ++number)
        boosts.push_back(&Object::Create("Boost" + std::to_string(number), &object).Add<TestBoost>());
    auto& manager = object.Add<BoostsManager>();
    Set(manager, "_boosts", std::vector<Ref<Boost>>(boosts.begin(), boosts.end()));
    manager.ApplyBoosts();
    EXPECT_TRUE(manager.IsDone()); // none was chosen

    // Boost1 gets no entry, so it has to stay at 0 uses to the end.
    Tally().Set("NUM_BOOST2", 1);
    Tally().Set("NUM_BOOST3", 1);
    manager.ApplyBoosts();
    // Boost3 has not acted yet when the tally is emptied. Its use further down shows that the
    // choice was read during ApplyBoosts.
    Tally().Clear();
    EXPECT_EQ(boosts[1]->Uses, 1);
    // Boost2 acts at once. Boost3 is unused after one Step(10) and used after the second, so the
    // gap is longer than one and no longer than two of them.
    Step(10);
    EXPECT_EQ(boosts[2]->Uses, 0);
    EXPECT_FALSE(manager.IsDone());
    Step(10);
    EXPECT_EQ(boosts[2]->Uses, 1);
    EXPECT_TRUE(manager.IsDone());
    // Both have acted by now, so the manager must ask its boosts again each time and can't rely on
    // its last answer.
    boosts[1]->Lasts = true;
    EXPECT_FALSE(manager.IsDone());
    EXPECT_EQ(boosts[0]->Uses, 0);
}

TEST_F(KitPowerupsTest, APressThatStartsNothingPutsThePowerupDown)
{
    auto& powerups = Object::Create("Powerups").Add<InGamePowerups>();
    auto& hammer = Object::Create("Hammer").Add<TestPowerup>();
    auto& rocket = Object::Create("Rocket").Add<TestPowerup>();
    const Operation* button = FindOperation(hammer, "PickUp"); // as content binds it
    ASSERT_TRUE(button);
    button->Call(hammer, "");
    // The hammer is active already, so this request is dropped and rocket.Calls stays empty.
    powerups.UsePowerup(&rocket);
    powerups.MouseUp(); // of the press on its button
    EXPECT_EQ(hammer.Calls, "use ");
    EXPECT_EQ(rocket.Calls, "");
    powerups.MouseDown();
    powerups.MouseUp();
    // The first release added nothing; only the pair of down and up reached the hammer. Since it
    // does not animate, the release also completed it.
    EXPECT_EQ(hammer.Calls, "use down up done ");
    EXPECT_FALSE(powerups.HasActivePowerup());

    powerups.UsePowerup(&rocket);
    powerups.MouseUp();
    powerups.OnButtonClicked();
    rocket.Animates = true;
    // No MouseDown came before this release, so "up " is not recorded, and the rocket stays active
    // while it animates.
    powerups.MouseUp();
    EXPECT_TRUE(powerups.HasActivePowerup());
    powerups.OnPowerupComplete(); // the level ends meanwhile
    EXPECT_EQ(rocket.Calls, "use button done ");
    EXPECT_FALSE(powerups.HasActivePowerup());
}

TEST_F(KitPowerupsTest, TheBoardShowsAboveTheScreenWhileATargetIsWanted)
{
    auto& top = Object::Create("TopCamera").Add<Camera>();
    top.Depth = 7;
    auto& screen = Show<UsePowerupScreen>("levelkit/use_powerup_screen");
    Set(screen, "_camerasToPushBack", std::vector<Ref<Camera>>{&top});
    screen.OnCreated();
    const Object& shown = *screen.GetObject().FindChild("Shown");

    screen.Show(1, "");
    EXPECT_TRUE(shown.IsActive());
    EXPECT_FALSE(shown.FindChild("Row/UsePowerupButton")->IsActive());
    EXPECT_EQ(top.Depth, -1);
    screen.Hide();
    EXPECT_FALSE(shown.IsActive());
    EXPECT_EQ(top.Depth, 7);

    // With "Shuffle" the button shows and the camera stays at 7, whereas the first Show moved it
    // to -1 until Hide put it back.
    screen.Show(1, "Shuffle");
    EXPECT_TRUE(shown.FindChild("Row/UsePowerupButton")->IsActive());
    EXPECT_EQ(top.Depth, 7);
    screen.Hide();

    screen.Show(99, "");
    EXPECT_EQ(CountLogged("Missing powerup info for powerup with NumKey 99"), 1);
    EXPECT_FALSE(shown.IsActive());
}

TEST_F(KitPowerupsTest, StepsEndExactlyAtTheirTarget)
{
    // The target is 5 away, so a step of 1 covers a fifth of each side: 3/5 and 4/5. A step of 9
    // would overshoot and ends at the target instead.
    EXPECT_EQ(Utils::MoveTowards({0, 0}, {3, 4}, 1), (Vector2{0.6f, 0.8f}));
    EXPECT_EQ(Utils::MoveTowards({0, 0}, {3, 4}, 9), (Vector2{3, 4}));
    EXPECT_EQ(Utils::MoveTowards({0, 0}, {3, 4}, 0), (Vector2{0, 0}));
    EXPECT_EQ(Utils::MoveTowards({3, 4.000001f}, {3, 4}, 0), (Vector2{3, 4}));
}
