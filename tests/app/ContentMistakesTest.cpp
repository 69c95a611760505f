/*
 * Copies the content into a temporary folder, spoils one spot in each of many files there and lets
 * velmora-content look at the copy once. It must end with status 1, and the line that it prints
 * for each file must hold the words expected for it. All mistakes stand side by side in that one
 * run, so none may keep the program from finding the others.
 */
#include "Playtester.h"
#include "TemporaryFolder.h"
#include "engine/core/AssetFolders.h"

#include <gtest/gtest.h>

// The game's own content with a mistake in each of these files: velmora-content names them all.
TEST(ContentMistakes, EachNameIsCheckedByWhatReadsIt)
{
    namespace fs = std::filesystem;
    // Each file may stand here only once: every case starts from the unspoilt text, so a second
    // one would write over the first. TreasureTrail.json is written back as it was; what is said
    // of it comes from the misspelt name in templates/boot/events.json.
    const struct
    {
        // Relative to the content folder, and also what the printed line about it begins with.
        const char* File;
        // Only the first place where it stands is replaced. For "_goalType" that puts a 9 before
        // the number, so that 1 would become 91.
        std::string Text;
        const char* Wrong;
        // A part of the line is enough.
        const char* Mistake;
    } cases[] = {
        {"levels/BlockBlast/Levels/Level2.qvconfig", "\"_goalType\": ", "\"_goalType\": 9",
         "its goal 1 has no picture"},
        {"levels/Match3/Levels/Level12.qvconfig", "\"Width\": 9", "\"Width\": 8, \"Width\": 9",
         "\"Width\" stands here twice"},
        {"levels/Match3/Levels/Level1.qvconfig", "\"Name\": \"Level1\"", "\"Name\": \"Levle1\"",
         "no tutorial \"Levle1\""},
        {"settings/AreaCompleteInfos.json", "\"BOOST\"", "\"BOOTS\"", "there is no value \"BOOTS\""},
        {"settings/BlockedWords.json", "\"SoftWords\"", "\"SoftWord\"", "there is no field \"SoftWord\""},
        {"settings/BubblePopGameSettings.json", "\"bubble/pie\"", "\"bubble/pei\"", "there is no asset \"bubble/pei\""},
        {"settings/DefaultLeaderboardModeData.json", "\"RaceStart\"", "\"RaceStrat\"",
         "\"RaceStrat\" is no EventLeaderboardStartingDialog"},
        {"settings/EventChests.json", "\"events/chest_gold\"", "\"chest_gold\"", "there is no asset \"chest_gold\""},
        {"settings/EventGoalIcons.json", "\"GoalType\": \"BlueGems\"", "\"GoalType\": \"BluGems\"",
         "there is no asset \"BluGems\""},
        {"settings/EventIcons.json", "\"season/icon\"", "\"season/icno\"", "there is no asset \"season/icno\""},
        {"settings/EventRewardIcons.json", "\"rewards/icons/bomb\"", "\"rewards/bomb\"",
         "there is no asset \"rewards/bomb\""},
        {"settings/Match3TutorialDescriptions.json", "\"TargetName\": \"Tile_4_2\"", "\"TargetName\": \"Title_4_2\"",
         "there is no asset \"Title_4_2\""},
        {"settings/MetaAreas.json", "\"AreaName\": \"Harbour\"", "\"AreaName\": \"Harbor\"",
         "there is no asset \"Harbor\""},
        {"settings/PopupOrdering.json", "\"SaveNotice\"", "\"SavedNotice\"", "there is no popup \"SavedNotice\""},
        {"settings/SeasonPassPictures.json", "\"season/sky\"", "\"season/syk\"", "there is no asset \"season/syk\""},
        {"settings/SolitaireTutorialDescriptions.json", "\"HIGHLIGHT_CLICK\"", "\"SCREEN_CLICK\"",
         "it asks for a touch that doesn't reach the game"},
        {"settings/events/DiscoNights.json", "\"DiscoNightsStart\"", "\"RaceInstructions\"",
         "\"RaceInstructions\" has no place in PopupOrdering"},
        {"settings/events/FirstChapter.json", "\"_eventIconKey\": \"FirstChapter\"", "\"_eventIconKey\": \"Chapter\"",
         "\"Chapter\" is no SimpleEventIcon"},
        {"settings/events/PictureShow.json", "\"_endTimeUTC\"", "\"_lastEndTime\"",
         "its times are missing or can't be read"},
        {"settings/events/SeasonPass.json", "\"SeasonPass1\"", "\"SeasonPass2\"",
         "EventGoalIcons has nothing for its goal \"CompleteLevels\" of the type \"SeasonPass2\""},
        {"settings/events/TreasureTrail.json", "{", "{", "it never runs: templates/boot/events.json doesn't name it"},
        {"settings/events/LanternFair.json", "\"event_lantern_fair\"", "\"event_first_chapter\"",
         "the product \"event_first_chapter\" has no payout for \"LanternFair\""},
        {"settings/events/RubyRush.json", "\"RedGems\"", "\"RedGemz\"", "EventGoalIcons has no goal \"RedGemz\""},
        {"tables/sounds.json", "\"id\": \"hit_crate\"", "\"id\": \"hti_crate\"",
         "there is no sound hit_crate, which CrateObstacle plays"},
        {"tables/store.json", "\"Subtype\": \"Coins\"", "\"Subtype\": \"Coinz\"", "nobody hands out \"Coinz\""},
        {"templates/boot/events.json", "\"TreasureTrail\"", "\"TreasureTrial\"", "there is no asset \"TreasureTrial\""},
        {"templates/events/collection_bar.json", "\"RewardWaits\"", "\"RewardWeights\"",
         "there is no asset \"RewardWeights\""},
        {"templates/menu/level_button.json", "\"PULSE\"", "\"PULS\"", "there is no asset \"PULS\""},
        {"templates/shop/wares/lives_refill.json", "\"lives_refill\"", "\"lives_refil\"",
         "there is no asset \"lives_refil\""},
    };

    const TemporaryFolder content;
    // Without the option, the folders within would not be filled.
    fs::copy(AssetFolders::GetContent(), content.GetPath(), fs::copy_options::recursive);
    for (const auto& mistake : cases)
    {
        // A file that can't be read gives an empty text, in which nothing is found, and so fails
        // the check below.
        std::string text = Assets::ReadText(mistake.File).value_or("");
        const std::size_t place = text.find(mistake.Text);
        // Ends the test here, since replacing at npos would throw.
        ASSERT_NE(place, std::string::npos) << mistake.File << " has changed";
        content.Write(mistake.File, text.replace(place, mistake.Text.size(), mistake.Wrong));
    }
    // A single run for all cases: had it stopped at the first mistake, the other files would hear
    // "nothing".
    const Playtester::Outcome found =
        Playtester::RunLine((Playtester::GetFolder() / "velmora-content").string() + " " + content.GetPath().string());
    EXPECT_EQ(found.Status, 1);
    for (const auto& mistake : cases)
    {
        // The colon tells the line about a file from one that only mentions it, as the line about
        // TreasureTrail.json mentions templates/boot/events.json.
        const std::size_t line = found.Printed.find(std::string(mistake.File) + ":");
        // If no line break follows, the length is still larger than what is left, and substr takes
        // all of it.
        const std::string said =
            line == std::string::npos ? "nothing" : found.Printed.substr(line, found.Printed.find('\n', line) - line);
        // Goes on after a failure, so that one run shows every file that is not named rightly.
        EXPECT_NE(said.find(mistake.Mistake), std::string::npos)
            << mistake.File << " should hear: " << mistake.Mistake << "\nbut hears: " << said;
    }
}
