/*
 * Checks what a new player owns after rewards are handed out by a chest or an event, and that
 * rewards inside a collection survive a trip through JSON. The rewards are built by hand, given to
 * the player that PlayerTest sets up, and judged by that player's counts and end times. Coins and
 * lives are compared with what was there before, boosts and powerups with plain numbers, so the
 * player must start with none of those. Raising the lives limit throws from a chest but is only
 * logged when an event gives it.
 */
#include "game/common/rewards/CommonRewards.h"

#include "game/common/collections/SerializeCollectionJson.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/PlayerTest.h"
#include "game/events/rewards/GiveReward.h"
#include "game/match3/rewards/Match3Rewards.h"

using namespace Common;
namespace Stats = StatDescriptions;

namespace
{
// Sets nothing but the quantity; a reward that needs a kind, such as a boost, gets it from the
// caller afterwards.
template <class T>
std::shared_ptr<T> Some(int quantity)
{
    auto reward = std::make_shared<T>();
    reward->Quantity = quantity;
    return reward;
}

class RewardTest : public PlayerTest
{
protected:
    static long MinutesLeft(const std::string& key)
    {
        // Rounded, because the clock may move on between the gift and the check: 59.99 minutes
        // left must still count as 60.
        return std::lround((Player().GetInfiniteEndTime(key) - Clock::GetUtcNow()).TotalMinutes());
    }
};
}

TEST_F(RewardTest, ChestsHandOutWhatTheyHold)
{
    const int coins = Player().GetNumCoins();
    const int lives = Player().GetNumLives();
    const auto boost = Some<Match3::BoostReward>(3);
    boost->BoostType = Match3::BoostType::BOMB;
    const auto powerup = Some<Match3::PowerupReward>(3);
    powerup->PowerupType = Match3::PowerupType::SHUFFLE;
    const auto time = std::make_shared<InfiniteLivesReward>();
    time->TimeSpan = {0, 30, 59};
    // The same time reward is in the chest twice, to see that the second extends the first. Only
    // whole minutes count: 30 + 30 gives 60, while two times 30:59 would be 61:58 and round to 62.
    ChestReward(ChestType::TIER_1, {Some<CoinsReward>(50), Some<LivesReward>(2), boost, powerup, time, time})
        .Purchase("event", "chest");
    EXPECT_EQ(Player().GetNumCoins(), coins + 50);
    EXPECT_EQ(Player().GetNumLives(), lives + 2);
    EXPECT_EQ(Player().GetBoostCount(2), 3);
    EXPECT_EQ(Player().GetPowerupCount(4), 1) << "one, whatever the quantity";
    EXPECT_EQ(MinutesLeft(Stats::INFINITE_LIVES_END_TIME), 60);

    // The contents are handed out in order until one throws. The coin before it is kept and the 5
    // after it are never given, hence 50 + 1 = 51 below.
    EXPECT_THROW(
        ChestReward(ChestType::TIER_2, {Some<CoinsReward>(1), Some<ExtraMaxLivesReward>(1), Some<CoinsReward>(5)})
            .Purchase("", ""),
        std::logic_error);
    EXPECT_EQ(Player().GetNumCoins(), coins + 51);
}

TEST_F(RewardTest, CompareByTypeAndContent)
{
    EXPECT_TRUE(Some<CoinsReward>(50)->SameAs(*Some<CoinsReward>(50)));
    EXPECT_FALSE(Some<CoinsReward>(50)->SameAs(*Some<CoinsReward>(51)));
    EXPECT_FALSE(Some<CoinsReward>(50)->SameAs(*Some<LivesReward>(50)));
    // Even two empty chests differ, so SameAs can't be used to recognise a chest.
    EXPECT_FALSE(ChestReward().SameAs(ChestReward()));
}

TEST_F(RewardTest, AnEventHandsOutEachKind)
{
    using enum EventRewardType;
    const int coins = Player().GetNumCoins();
    // The disco balls come twice, apart from each other, so that their times must add up: 15 + 15
    // = 30 minutes. Kinds without a check of their own below must still pass without an
    // "unhandled" in the log.
    for (const auto& [type, quantity] : std::vector<std::pair<EventRewardType, int>>{{None, 5},
                                                                                     {Coins, 70},
                                                                                     {Bombs, 2},
                                                                                     {VerticalSweepers, 4},
                                                                                     {InfiniteDiscoBalls, 15},
                                                                                     {x2Multiplier, 10},
                                                                                     {InfiniteDiscoBalls, 15},
                                                                                     {IdleSkin, 1},
                                                                                     {Custom, 1},
                                                                                     {Currency_3, 1},
                                                                                     {GreenCash, 1}})
        GiveReward::Give({type, quantity}, "event", "eventReward");
    EXPECT_EQ(Player().GetNumCoins(), coins + 70);
    EXPECT_EQ(Player().GetBoostCount(2), 2);
    // Here the quantity counts, unlike that of a powerup in a chest.
    EXPECT_EQ(Player().GetPowerupCount(3), 4);
    EXPECT_EQ(MinutesLeft(Stats::INFINITE_BOOST_END_TIME + "3"), 30);
    EXPECT_EQ(MinutesLeft(Stats::X2_MULTIPLIER_END_TIME), 10);
    EXPECT_EQ(CountLogged("unhandled"), 0);
    // Neither call may throw; each leaves one line in the log, which makes two with the zero
    // counted before.
    GiveReward::Give({ExtraMaxLives, 1}, "event", "eventReward");
    GiveReward::Give({static_cast<EventRewardType>(40), 1}, "event", "eventReward");
    EXPECT_EQ(CountLogged("unhandled"), 2);
}

TEST_F(RewardTest, CollectionsSurviveJson)
{
    Collection::CollectionConfig config;
    config.DisplayName = "Shells";
    config.Items.push_back(std::make_shared<Collection::CollectionItemConfig>());
    config.Items[0]->Reward = Some<CoinsReward>(20);
    config.Items[0]->Source = std::make_shared<UnavailableRewardSource>();
    // Reward and Source are held by pointers to their base, so the JSON must also carry which type
    // each one is. SameAs and GetSourceType below would show a wrong one.
    const auto read =
        SerializeCollectionJson::FromJson<Collection::CollectionConfig>(SerializeCollectionJson::ToJson(config));
    ASSERT_EQ(read.Items.size(), 1u);
    EXPECT_EQ(read.DisplayName, "Shells");
    EXPECT_TRUE(read.Items[0]->Reward->SameAs(*config.Items[0]->Reward));
    EXPECT_EQ(read.Items[0]->Source->GetSourceType(), "UNAVAILABLE");
    EXPECT_EQ(read.CalculateCollectedCount(), 0);
}
