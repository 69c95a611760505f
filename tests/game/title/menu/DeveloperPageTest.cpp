/*
 * Types text into the fields of the developer page, calls its commands directly and checks the
 * player's progress, the preferences, the haptic pulses and the message row. The fixture empties
 * the preferences, creates the progression objects and then loads the page's scene beside them. A
 * command takes its number from its row, so Type has to come before the call.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/title/debug/MainMenuDebugSceneController.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "services/Haptics.h"

namespace
{
class DeveloperPageTest : public WorldTest
{
protected:
    DeveloperPageTest()
    {
        Preferences::DeleteAll();
        Object::Create(*Template::Find("boot/progression"));
        // Additive, so the progression object created above stays in the world for the page to
        // work on.
        World::LoadScene("MainMenuDebugScene", SceneMode::Additive);
        Step(2);
    }

    static ZQTProgressionHandler& Player() { return *ZQTProgressionHandler::ZQTInstance; }
    static MainMenuDebugSceneController& Page() { return *World::First<MainMenuDebugSceneController>(); }
    // The path starts below the page's content, and it must exist, since the result is
    // dereferenced unchecked.
    static Object& Row(const std::string& path) { return *World::Find("Developer/Panel/Content/" + path); }
    static void Type(const std::string& row, const std::string& number)
    {
        Row(row + "/Number").Get<InputField>()->Set(number);
    }
    static std::string Message() { return Row("Message").Get<Text>()->Content; }
};
}

TEST_F(DeveloperPageTest, CoinsAreNeverTakenToNothing)
{
    Preferences::SetInteger("NUM_COINS", 10);
    // The cases build on each other: 10 - 4 leaves 6. Taking 6 more would leave exactly 0 and is
    // refused just like taking 15, then 6 + 20 makes 26.
    const std::pair<std::string, int> cases[] = {{"-4", 6}, {"-6", 6}, {"-15", 6}, {"20", 26}};
    for (const auto& [typed, coins] : cases)
    {
        Type("Player/Rows/Coins", typed);
        Page().AddCoins();
        EXPECT_EQ(Player().GetNumCoins(), coins) << typed;
    }
    // Clearing is the command that may bring the coins to 0.
    Page().ClearCoins();
    EXPECT_EQ(Player().GetNumCoins(), 0);
}

TEST_F(DeveloperPageTest, AWrongNumberChangesNothingAndSaysSo)
{
    // Nothing typed, no digits, a number with text behind it, and one too large for a 32-bit int.
    for (const std::string typed : {"", "ten", "12 coins", "99999999999"})
    {
        Type("Player/Rows/Coins", typed);
        Type("Items/Rows/Booster2", typed);
        Type("Levels/Rows/Bingo", typed);
        const int coins = Player().GetNumCoins();
        Page().AddCoins();
        // Checked right after this command, because the following ones write to the same row.
        EXPECT_EQ(Message(), "\"" + typed + "\" is no number. Nothing has changed.");
        Page().AddBooster(2);
        Page().SetLevel("Bingo");
        EXPECT_EQ(Player().GetNumCoins(), coins);
        // The preferences started empty, so a missing key proves that not even a 0 was written.
        EXPECT_FALSE(Preferences::Has("NUM_BOOST2"));
        EXPECT_EQ(Player().GetLevelsCompleted("Bingo"), 0);
    }
}

TEST_F(DeveloperPageTest, ItemsGoDownToNone)
{
    Preferences::SetInteger("NUM_BOOST1", 2);
    Type("Items/Rows/Booster1", "-5");
    Page().AddBooster(1);
    // The default of -1 tells a stored 0 from a key that is not there.
    EXPECT_EQ(Preferences::GetInteger("NUM_BOOST1", -1), 0);
    EXPECT_EQ(Message(), "Add Boost1. Now have -3 of Boost1");
    Type("Items/Rows/Powerup4", "7");
    Page().AddPowerup(4);
    EXPECT_EQ(Preferences::GetInteger("NUM_POWERUP4"), 7);
}

TEST_F(DeveloperPageTest, LevelsStayWithinTheGame)
{
    const int most = Player().Debug_GetMaxLevel();
    // The typed number is the level to play next, so the completed count is one lower: 12 gives
    // 11. Numbers of 0 or less give 0, and those beyond the last level give most - 1.
    const std::pair<std::string, int> cases[] = {{"12", 11}, {"0", 0}, {"-3", 0}, {"999999", most - 1}};
    for (const auto& [typed, completed] : cases)
    {
        Type("Levels/Rows/Match3", typed);
        Page().SetLevel("Match3");
        EXPECT_EQ(Player().GetLevelsCompleted("Match3"), completed) << typed;
    }
    // After 999999 the field itself has been corrected to the highest level.
    EXPECT_EQ(Row("Levels/Rows/Match3/Number").Get<InputField>()->Content, std::to_string(most));
}

TEST_F(DeveloperPageTest, AnEndlessTimerStopsAtOnceAndOnlyWhenItRuns)
{
    const std::string key = "INFINITE_LIVES_END_TIME";
    // Stopping a timer that does not run must leave it expired.
    Page().StopInfiniteLives();
    EXPECT_TRUE(Player().HasInfiniteTimeExpired(key));
    Type("Player/Rows/EndlessLives", "30");
    Page().AddInfiniteLives();
    EXPECT_FALSE(Player().HasInfiniteTimeExpired(key));
    // No frame passes before the check, so the stop has to take effect within the call.
    Page().StopInfiniteLives();
    EXPECT_TRUE(Player().HasInfiniteTimeExpired(key));
}

TEST_F(DeveloperPageTest, EachPulseHasItsStrength)
{
    Haptics::Clear();
    // The strength comes from the method and not from its argument: 0.5 goes in here and 0.25 is
    // expected.
    Page().HapticsPlayEmphasis_QuarterAmplitude(0.5f);
    Page().HapticsPlayEmphasis_HalfAmplitude(0.5f);
    Page().HapticsPlayEmphasis_ThreeQuartersAmplitude(0.5f);
    Page().HapticsPlayEmphasis_FullAmplitude(1);
    Type("Game/Rows/Vibration", "-1");
    Page().HapticsPlayTypedPreset();
    Type("Game/Rows/Vibration", "3");
    Page().HapticsPlayTypedPreset();
    std::vector<float> played;
    // Amplitudes and preset numbers share one list, so a single comparison covers both kinds and
    // their order. The typed -1 leaves no entry: six calls, five pulses.
    for (const Haptics::Pulse& pulse : Haptics::GetPulses())
        played.push_back(pulse.Preset == Haptics::NoPreset ? pulse.Amplitude : static_cast<float>(pulse.Preset));
    EXPECT_EQ(played, (std::vector<float>{0.25f, 0.5f, 0.75f, 1, 3}));
}

TEST_F(DeveloperPageTest, WhatCannotBeChangedIsNotCalledDone)
{
    // The auto list needs the same type for each entry, so a command can join only if its
    // signature matches the others.
    const auto commands = {
        std::pair{"Random levels can't be turned off. Nothing has changed.",
                  &MainMenuDebugSceneController::DisableRandomMode},
        std::pair{"Match3: random levels are on, after the last one", &MainMenuDebugSceneController::EnableRandomMode},
        std::pair{"There is no account, or no way to it", &MainMenuDebugSceneController::NakamaPrintThirdPartyLinks},
        std::pair{"There is no account, or no way to it", &MainMenuDebugSceneController::NakamaPrintCloudData},
    };
    for (const auto& [message, command] : commands)
    {
        (Page().*command)();
        EXPECT_EQ(Message(), message);
    }
    Type("Game/Rows/SwipeThreshold", "wide");
    Page().SetMainMenuSwipeThreshold();
    EXPECT_EQ(Message(), "\"wide\" is no number. Nothing has changed.");
    Page().OnLocaleSelected(7);
    EXPECT_EQ(Message(), "There is no language 7. Nothing has changed.");
}
