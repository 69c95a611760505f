// What services keep in the player's folder may come back damaged.

#include "TemporaryFolder.h"
#include "WorldTest.h"
#include "engine/device/Preferences.h"
#include "services/LocalGameServer.h"
#include "services/RemoteConfig.h"
#include "services/Store.h"

namespace
{
class DamagedMemoryTest : public WorldTest
{
protected:
    TemporaryFolder _player;

    // The file must be in place before the preferences are opened, so that the services find it
    // there when they first read.
    void StartWith(const std::string& file, const std::string& text)
    {
        _player.Write("services/" + file, text);
        Preferences::Open(_player.GetPath());
    }
    // A missing file reads as an empty text, which fails the comparisons below without an
    // exception.
    std::string Read(const std::string& file) const
    {
        std::ifstream stream(_player.GetPath() / "services" / file);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
};
}

TEST_F(DamagedMemoryTest, TheStoresOrdersAreSetAside)
{
    const std::string damaged = R"({"Orders": [{"TransactionId": "paid)";
    StartWith("store.data", damaged);
    StoreController::Get().PurchaseProduct({{"coins_pouch"}}, "");
    // Leaves some frames for the new order to be saved. It goes into a fresh file, while the
    // damaged text is kept word for word beside it.
    Step(30);
    EXPECT_NE(Read("store.data").find("coins_pouch"), std::string::npos);
    EXPECT_EQ(Read("store.data.damaged"), damaged);
}

TEST_F(DamagedMemoryTest, ThePlayersOnlyCopyIsSetAside)
{
    StartWith("backend.data", "{");
    const auto session = LocalGameServer().SignInWithDevice("a device", true);
    Step(30);
    EXPECT_TRUE(session.IsDone() && !session.HasFailed());
    EXPECT_EQ(Read("backend.data.damaged"), "{");
}

TEST_F(DamagedMemoryTest, TheRemoteConfigurationIsThatOfANewGame)
{
    Preferences::Open(_player.GetPath());
    // The keys without any saved file are the measure. Clearing the world afterwards keeps the
    // second look from relying on the first.
    const std::vector<std::string> usual = RemoteConfig::GetKeys();
    World::Clear();
    StartWith("config.data", R"({"SupportAddress": )");
    // Two empty lists would be equal as well and prove nothing.
    EXPECT_FALSE(usual.empty());
    EXPECT_EQ(RemoteConfig::GetKeys(), usual);
}
