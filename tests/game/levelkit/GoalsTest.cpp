/*
 * Checks how goals are counted from the tally and how the goal bar and the score meter show them.
 * The tests write numbers into the tally, let a frame pass where a view has to follow, and then
 * read the shown parts by their paths. The meter gets its score directly.
 */
#include "LevelKitTest.h"

#include "game/levelframe/ScoreMeterUI.h"
#include "game/levelkit/goals/LevelGoalsUI.h"

namespace
{
class KitGoalsTest : public LevelKitTest
{
};
}

TEST_F(KitGoalsTest, GoalsCountByTheirNamesInCapitals)
{
    // Names are put in capitals and looked up with GOAL_ in front, so Cards with a goal of 10
    // leaves 3. The score has a tally without that prefix. A goal never counted, such as BINGOS,
    // starts from zero, and one that is exceeded leaves zero, not less.
    Tally().Set("GOAL_CARDS", 7);
    Tally().Set("SCORE", 500);
    const struct
    {
        LevelGoal Goal;
        int Remaining;
    } cases[] = {{{"Cards", 10}, 3},  {{"CARDS", 5}, 0},  {{"Score", 500}, 0},
                 {{"SCORE", 501}, 1}, {{"BINGOS", 1}, 1}, {{"score", 0}, 0}};
    for (const auto& [goal, remaining] : cases)
    {
        EXPECT_EQ(goal.GetRemainingCount(), remaining) << goal.Goal;
        EXPECT_EQ(goal.IsComplete(), remaining == 0) << goal.Goal;
    }
    EXPECT_TRUE(LevelGoals{}.IsComplete());
    EXPECT_FALSE((LevelGoals{{{"CARDS", 5}, {"BINGOS", 1}}}).IsComplete());
}

TEST_F(KitGoalsTest, TheBarTicksOffWhatIsDoneAndCountsCoinsUp)
{
    auto& bar = Show<LevelGoalsUI>("levelkit/goal_bar");
    bar.Init({{{"CARDS", 2}, {"BINGOS", 1}}}, {{{"cards", Asset<Picture>("ui/icon_star"), true}}});
    const auto isShown = [&](const char* goal, const char* part)
    { return bar.GetGoalUI(goal)->GetObject().FindChild(part)->IsActive(); };
    EXPECT_FALSE(isShown("CARDS", "Counted/Check"));
    EXPECT_FALSE(bar.Get<LevelGoalsUI>()->GetObject().FindChild("Row")->Get<LayoutGroup>()->SharesLength);

    // Three against a goal of two: beyond the goal it counts as done too, and the check takes the
    // number's place.
    Tally().Set("GOAL_CARDS", 3);
    Step();
    EXPECT_TRUE(isShown("CARDS", "Counted/Check"));
    EXPECT_FALSE(isShown("CARDS", "Counted/Number"));
    const std::vector<GoalDescription> goals = bar.GetGoals();
    ASSERT_EQ(goals.size(), 2u);
    EXPECT_TRUE(goals[0].IsComplete);
    EXPECT_EQ(goals[0].Sprite.GetName(), "ui/icon_star");
    EXPECT_FALSE(goals[1].IsComplete);

    // A goal without an amount is counted up instead of ticked off. This Init also replaces the
    // two goals from before.
    bar.Init({{{"NUM_COINS"}}}, {}); // none yet
    Tally().Set("NUM_COINS", 4);
    Step();
    EXPECT_TRUE(isShown("NUM_COINS", "Counted/Number"));
    EXPECT_EQ(bar.GetGoalUI("NUM_COINS")->GetObject().FindChild("Counted/Number")->Get<Text>()->Content, "4");
    EXPECT_EQ(bar.GetGoals().size(), 1u);
}

TEST_F(KitGoalsTest, EachTierOfTheScoreStandsAtItsShareOfTheBar)
{
    auto& meter = Show<Common::ScoreMeterUI>("levelkit/score_meter");
    const Object& tiers = *meter.GetObject().FindChild("Tiers");
    const auto shares = [&]
    {
        std::vector<float> found;
        // Spacers from an earlier Init may still be among the children, marked as destroyed, and
        // must not be counted.
        for (const Object* part : tiers.GetChildren())
            if (const auto* spacer = part->Get<LayoutElement>();
                spacer && !part->IsDestroyed() && spacer->Flexible.X > 0)
                found.push_back(spacer->Flexible.X);
        return found;
    };
    meter.Init({10, 100, 1000});
    // Each share is the distance from the tier before, in percent of the top: 10, then 90, then
    // 900 of 1000.
    EXPECT_EQ(shares(), (std::vector<float>{1, 9, 90}));
    meter.Init({1000, 2500, 5000});
    EXPECT_EQ(shares(), (std::vector<float>{20, 30, 50}));

    const Slider& bar = *meter.GetObject().Get<Slider>();
    // 2500 of 5000 is half; scores beyond either end stay at the end.
    for (const auto& [score, share] : {std::pair{2500, 0.5f}, {9000, 1.0f}, {-5, 0.0f}})
    {
        meter.UpdateMeter(score);
        EXPECT_EQ(bar.Value, share);
    }
    // Without tiers there is no top score to measure by, and the bar is full even at zero.
    meter.Init({});
    meter.UpdateMeter(0);
    EXPECT_EQ(bar.Value, 1);
}
