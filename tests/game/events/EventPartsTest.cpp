// What the parts of the EventManager see to, where no event of its own kind does.

#include "EventsTest.h"

#include "game/common/cloud/CloudServiceHandler.h"

using namespace Common;

namespace
{
// Refuses the first deletion.
class ForgetfulServer : public CloudServiceHandler, ICloudIOService
{
public:
    std::vector<std::string> Deletions;

    // The handler is its own input and output service, so a deletion asked of the service ends up
    // in DeleteDataAsync below.
    ForgetfulServer() { CloudIOService = this; }
    Task<> Initialize() override { return Task<>::Of(); }
    Task<> SaveDataBySubscriberKeysAsync(Keys, bool, bool, bool) override { return Task<>::Of(); }
    Task<DeleteStatus> DeleteDataAsync(Infos infos, Cancellation) override
    {
        // The key is noted before the answer is chosen: the count is 1 at the first call, which
        // fails, and larger at each later one.
        Deletions.push_back(infos.front().Key);
        return Task<DeleteStatus>::Of(Deletions.size() == 1 ? DeleteStatus::FAIL : DeleteStatus::SUCCESS);
    }
    void OnCreated() override
    {
        Instance = this;
        Initialized = true;
    }
};
}

REGISTER_COMPONENT(ForgetfulServer)

TEST_F(EventsTest, OneThatStartsNoMoreLeavesTheServerAndThenTheDevice)
{
    const auto& server = Object::Create("Server").Add<ForgetfulServer>();
    Files.Write("Gems");
    Files.Write("Others");
    Start();
    Visit();
    Files.Names.clear();
    Files.Write("Gems", R"("_isDormant": true)");
    Files.Write("Others", R"("_isDormant": true)");
    Start();
    Visit();
    // Both events sleep by now, but after the refusal for Gems this visit asked for no further
    // deletion.
    EXPECT_EQ(server.Deletions, std::vector<std::string>{"Gems"});
    EXPECT_TRUE(Preferences::Has("Gems")) << "the server has it still";
    Step(61 * 60);
    // Others has its turn before Gems is asked for again. A record leaves the device once the
    // server has agreed to its deletion.
    EXPECT_EQ(server.Deletions, (std::vector<std::string>{"Gems", "Others", "Gems"}));
    EXPECT_FALSE(Preferences::Has("Gems"));
    EXPECT_FALSE(Preferences::Has("Others"));
}

TEST_F(EventsTest, TheMoreImportantPaysFirstAndTheNextALittleLater)
{
    // The smaller number pays first, though Late is written first. Twelve gems pass the first goal
    // of 10 in both events: Early owes two bombs and Late 100 coins.
    Files.Write("Late", R"("_priorityOrder": 7)");
    Files.Write("Early", R"("_priorityOrder": 2)",
                R"([{ "_stepGoal": 10, "_stepRewards": [{ "EventReward": "Bombs", "RewardQuantity": 2 }] }])");
    Start();
    Visit();
    const int coins = Player().GetNumCoins();
    Play(12);
    Visit(0);
    const auto countFrames = [](const auto& isPaid)
    {
        int frames = 0;
        // It gives up after 240 frames, so the checks that follow a call tell whether the payment
        // came or the time ran out.
        for (; !isPaid() && frames < 240; ++frames)
            Step();
        return frames;
    };
    countFrames([] { return Player().GetBoostCount(2) == 2; });
    EXPECT_EQ(Player().GetBoostCount(2), 2);
    EXPECT_EQ(Player().GetNumCoins(), coins);
    EXPECT_GE(countFrames([&] { return Player().GetNumCoins() == coins + 100; }), 15);
    EXPECT_EQ(Player().GetNumCoins(), coins + 100);
}
