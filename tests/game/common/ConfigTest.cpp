#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "game/common/config/ABTesting_LevelData.h"
#include "game/common/config/RemoteConfigData.h"
#include "game/common/config/Version.h"
#include "game/common/json/ExampleConfigFile.h"
#include "game/common/json/SerializeJSON.h"
#include "game/common/json/SubclassConverter.h"
#include "services/Browser.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

using Common::Version;

namespace
{
// The virtual destructor makes the class polymorphic, which the dynamic_cast in the test below
// needs.
struct Prize
{
    virtual ~Prize() = default;
    FIELDS()
};
struct CoinPrize : Prize
{
    int Coins = 0;
    FIELDS(Coins)
};
// The call runs while the program starts, before any test, and makes the name known to the
// converter. The variable exists only to have it run.
[[maybe_unused]] const bool known = Common::SubclassConverter<Prize>::Add<CoinPrize>("CoinPrize");

struct Chest
{
    std::vector<std::shared_ptr<Prize>> Prizes;
    FIELDS(Prizes)
};

class ConfigTest : public WorldTest
{
};
}

TEST(Version, APartThatIsMissingCountsLowerThanAny)
{
    EXPECT_LT(*Version::Parse("1.2"), *Version::Parse("1.2.0"));
    // Parts are compared as numbers: 9 is less than 10, though as text "1.9" would come after
    // "1.10".
    EXPECT_LT(*Version::Parse("1.9"), *Version::Parse("1.10"));
    // One part is too few and five are too many, and a part that is blank, negative or not a
    // number spoils the whole.
    for (const char* text : {"", "1", "1.2.x", "1.-2", "1.2.3.4.5", "1..2", "1.2."})
        EXPECT_FALSE(Version::Parse(text)) << text;
}

TEST(Browser, OpensOnlyPagesAndTheStore)
{
    EXPECT_TRUE(Browser::IsAllowed("https://example.com/a?b=c"));
    EXPECT_TRUE(Browser::IsAllowed("market://details?id=game"));
    for (const char* address : {"", "file:///etc/passwd", "javascript:alert(1)", "https://", "https://a b", "--help"})
        EXPECT_FALSE(Browser::IsAllowed(address)) << address;
}

TEST_F(ConfigTest, TheLastWrittenChangeOfALevelsMovesWins)
{
    // The first entry covers practically all levels with 110 percent, the second only level 3 with
    // 50 moves fewer.
    StandIn::Tell("config", {"answer", "LevelAdjustment-AB-Test",
                             R"({"ex_version": "1.1.0", "_data": [{"from": 1, "to": 2000000000, "move_percent": 110},
                                 {"level": [3], "move_adjust": -50}]})"});
    Object::Create("reader").Add<ABTesting_LevelData>();
    // Nothing has been fetched yet, so the count comes back as it was.
    EXPECT_EQ(ABTesting_LevelData::AdjustMoveCount(0, 15), 15);
    RemoteConfig::Fetch();
    Step(30);
    EXPECT_EQ(ABTesting_LevelData::AdjustMoveCount(0, 15), 17); // 16.5, rounded up
    // Index 2 is level 3, as indices start at 0 and levels at 1. Taking 50 from 15 would give -35,
    // but at least one move is left.
    EXPECT_EQ(ABTesting_LevelData::AdjustMoveCount(2, 15), 1);
    EXPECT_EQ(ABTesting_LevelData::GetBalanceVersion(), 1);
}

TEST_F(ConfigTest, StoredClassesComeBackAndOthersAreNeverMade)
{
    Chest chest;
    const auto coins = std::make_shared<CoinPrize>();
    coins->Coins = 50;
    chest.Prizes = {coins};
    const Chest read = Common::SerializeJSON::FromJson<Chest>(Common::SerializeJSON::ToJson(chest));
    ASSERT_EQ(read.Prizes.size(), 1u);
    // The cast to a reference throws if the prize came back as another class than the one stored.
    EXPECT_EQ(dynamic_cast<CoinPrize&>(*read.Prizes[0]).Coins, 50);

    // A name with namespaces in front still finds the class registered as plain CoinPrize.
    const std::string spelledOut = R"({"Prizes": [{"Type": "Game.Rewards.CoinPrize", "Object": {"Coins": 3}}]})";
    EXPECT_EQ(Common::SerializeJSON::FromJson<Chest>(spelledOut).Prizes.size(), 1u);

    // Prize itself was never added to the converter, so its entry is left out and logged; the list
    // holds no null pointer in its place.
    const Chest bad = Common::SerializeJSON::FromJson<Chest>(R"({"Prizes": [{"Type": "Prize", "Object": {}}]})");
    EXPECT_TRUE(bad.Prizes.empty());
    EXPECT_EQ(CountLogged("Invalid type received: Prize"), 1);

    // A field of another version is passed over, but what doesn't fit is reported and the default taken.
    EXPECT_EQ(Common::SerializeJSON::FromJson<CoinPrize>(R"({"Coins": 4, "Shine": 1})").Coins, 4);
    EXPECT_EQ(CountLogged("Error parsing json"), 1);
    CoinPrize standard;
    standard.Coins = 9;
    // "many" is no whole number, so the 9 of the standard handed in is kept.
    EXPECT_EQ(Common::SerializeJSON::FromJson<CoinPrize>(R"({"Coins": "many"})", standard).Coins, 9);
    EXPECT_EQ(CountLogged("a whole number belongs here"), 1);
}

TEST_F(ConfigTest, OneValueIsReadAsARecordOrNotAtAll)
{
    StandIn::Tell("config", {"answer", "Good", R"({"Coins": 5})"});
    StandIn::Tell("config", {"answer", "Bad", "{"});
    RemoteConfig::Fetch();
    Step(30);
    // A key without an answer and one with broken text both leave Value empty, but only the broken
    // text is logged, which makes one error for the three.
    for (const auto& [key, coins] : {std::pair{"Good", 5}, {"Bad", 0}, {"Missing", 0}})
    {
        Common::RemoteConfigData<CoinPrize> data(key);
        data.LoadFromRemoteConfig();
        EXPECT_EQ(data.Value ? data.Value->Coins : 0, coins) << key;
    }
    EXPECT_EQ(CountLogged("Error parsing json"), 1);
}

TEST_F(ConfigTest, ALevelFileIsSavedWholeOrNotAtAll)
{
    const TemporaryFolder folder;
    Common::ExampleConfigFile level;
    level.LevelName = "Garden";
    level.NestedOptionList = {{3}, {4}};
    const std::string file = folder.GetPath() / "level.json";
    ASSERT_TRUE(level.SaveToFile(file));
    // The file is read and parsed afresh, so that the comparison is with what is on the disk.
    std::ifstream stream(file);
    const std::string text{std::istreambuf_iterator<char>(stream), {}};
    const auto read = Common::SerializeJSON::FromJson<Common::ExampleConfigFile>(text);
    EXPECT_EQ(read.LevelName, "Garden");
    ASSERT_EQ(read.NestedOptionList.size(), 2u);
    EXPECT_EQ(read.NestedOptionList[1].IntConfig, 4);
    // A path that leads through an ordinary file can't be created, and the failure must come back
    // as false.
    EXPECT_FALSE(level.SaveToFile(file + "/inside"));
}
