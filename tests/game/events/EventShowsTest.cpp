/*
 * Checks what the player sees of an event's progress and rewards: the ring on an icon, the dialogs
 * that hand out rewards, and the words on reward icons. The objects are made straight from their
 * templates, without an EventManager. What is animated needs frames to pass, so the tests step the
 * world before they look at the outcome.
 */
#include "WorldTest.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/events/dialogs/EventRewardDialog.h"
#include "game/events/icons/RadialProgressTracker.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

using EventShowsTest = WorldTest;

TEST_F(EventShowsTest, TheRingFillsOnceForEachStep)
{
    Object& icon = Object::Create(*Asset<Template>("events/icons/side"));
    auto& ring = *icon.Get<Common::RadialProgressTracker>();
    std::vector<int> reached;
    Action<int> onFilled;
    onFilled.Add(&ring, [&reached](int step) { reached.push_back(step); });
    ring.Setup(4, std::move(onFilled));
    ring.SetProgressMeter(3, 10, 1, true);
    // The ring has 200 frames to come to rest. If it is still moving then, the check below fails
    // instead of waiting on.
    const auto fill = [&](int amount, int goal, int step)
    {
        ring.SetProgressMeter(amount, goal, step, false);
        for (int frame = 0; frame < 200 && !ring.IsDone(); ++frame)
            Step();
        EXPECT_TRUE(ring.IsDone());
    };
    // On the way from step 1 to step 3 the ring fills twice, which reports 2 and 3. It then rests
    // at 5 of 20, a quarter.
    fill(5, 20, 3);
    EXPECT_EQ(reached, (std::vector<int>{2, 3}));
    EXPECT_FLOAT_EQ(icon.FindChild("Face/Fill")->Get<Image>()->Amount, 0.25f);
    fill(30, 30, 4); // the last step: it stays full, and says so once
    // The first call reports 4 for reaching the last step and 5 for filling it. The same values
    // again must add nothing.
    fill(30, 30, 4);
    EXPECT_EQ(reached, (std::vector<int>{2, 3, 4, 5}));
    EXPECT_FLOAT_EQ(icon.FindChild("Face/Fill")->Get<Image>()->Amount, 1);
}

TEST_F(EventShowsTest, TwentyRewardsAreSeenAndTaken)
{
    Object& object = Object::Create(*Asset<Template>("events/reward_dialog"));
    auto& dialog = *object.Get<Common::EventRewardDialog>();
    const Common::EventRewards rewards(20, {Common::EventRewardType::Hammers, 2});
    int taken = 0;
    // The callback adds up what it is given, so a second payment would make the sum 40.
    dialog.SetUpDialog([&taken](auto, const auto& given, auto) { taken += static_cast<int>(given.size()); }, rewards,
                       "Won", {}, false, "");
    EXPECT_EQ(object.GetAllInChildren<Common::BaseEventRewardIcon>().size(), 20u);
    dialog.OpenDialog();
    dialog.AcceptRewards(); // too early: they aren't there yet
    Step(250);
    // The early call must have no effect even later: 250 frames have passed and nothing is taken.
    // Of the two calls that follow, one counts.
    EXPECT_EQ(taken, 0);
    dialog.AcceptRewards();
    dialog.AcceptRewards();
    Step(60);
    EXPECT_EQ(taken, 20);
}

TEST_F(EventShowsTest, TwentyRewardsComeOutOfAClosedPrize)
{
    Object& object = Object::Create(*Asset<Template>("events/reward_prize_dialog"));
    auto& dialog = *object.Get<Common::EventRewardDialog>();
    dialog.SetUpDialog({}, Common::EventRewards(20, {Common::EventRewardType::Hammers, 2}), "Won", {}, false, "");
    const auto icons = object.GetAllInChildren<Common::BaseEventRewardIcon>();
    // The icons must be active and not merely exist, since the closed prize could keep them
    // hidden.
    EXPECT_EQ(std::ranges::count_if(icons, [](const auto* icon) { return icon->GetObject().IsActive(); }), 20);
}

TEST_F(EventShowsTest, AnIconSaysHowMuchOfItsRewardThereIs)
{
    using namespace Common;
    using enum EventRewardType;
    // Amounts of coins and cash get a comma for thousands, and boosts an x. Timed rewards are
    // counted in minutes: 90 becomes "1h 30m", while 60 is a plain "1h" without any minutes.
    for (const auto& [type, quantity, words] :
         std::initializer_list<std::tuple<EventRewardType, int, const char*>>{{Coins, 12500, "12,500"},
                                                                              {Rockets, 3, "x3"},
                                                                              {InfiniteLives, 45, "45m"},
                                                                              {InfiniteLives, 90, "1h 30m"},
                                                                              {x2Multiplier, 60, "1h"},
                                                                              {GreenCash, 12500, "12,500"}})
    {
        EventRewardParameter reward;
        reward.EventReward = type;
        reward.RewardQuantity = quantity;
        const auto* icon = EventRewardIconDictionaryScriptableObject::Get().CreateIcon(reward, true, nullptr);
        ASSERT_TRUE(icon) << words;
        EXPECT_EQ(icon->GetObject().GetInChildren<Text>()->Content, words);
        // With false as the second argument the icon must have no text at all, not an empty one.
        icon = EventRewardIconDictionaryScriptableObject::Get().CreateIcon(reward, false, nullptr);
        EXPECT_FALSE(icon->GetObject().GetInChildren<Text>()) << words;
    }
}
