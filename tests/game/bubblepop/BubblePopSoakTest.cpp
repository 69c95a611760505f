/*
 * Plays random levels to their end to find games that get stuck. Each round writes a level with
 * MakeLevel, loads it, and then alternates between a random shot and waiting for the next turn
 * until the game is over. Swaps and powerup bubbles are mixed in, so that they meet boards no one
 * drew by hand. If a turn doesn't come in time, Describe tells which bubbles are still busy.
 */
#include "BubblePopLevelTest.h"

#include "Soak.h"

namespace BubblePop
{
namespace
{
// Plays random levels by random shots.
class BubblePopSoakTest : public BubblePopLevelTest
{
protected:
    // Any kind of object anywhere, and one of the goals.
    static std::string MakeLevel()
    {
        Random& random = Random::Play();
        const int rows = random.Integer(1, 9);
        std::string objects;
        int treats = 0;
        const auto add = [&](int x, int y, const char* kind, int type)
        {
            objects += fmt::format(R"({}{{"PositionX": {}, "PositionY": {}, "ObjectType": "{}", "BubbleType": {}}})",
                                   objects.empty() ? "" : ",", x, y, kind, type);
        };
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < LevelController::GetRowLength(y); ++x)
            {
                // One draw decides the cell against rising limits: 75% bubbles, 8% blockers, 3%
                // lightning, 4% treats, and the last 10% stay empty. Treats are of types 0 and 1
                // only, as a hatchling, type 2, would bring a ring of bubbles into the cells
                // around it.
                const float kind = random.Real();
                if (kind < 0.75f)
                    add(x, y, "RANDOM_BUBBLE", random.Integer(0, 3));
                else if (kind < 0.83f)
                    add(x, y, "BLOCKER_OBJECT", random.Integer(0, 2));
                else if (kind < 0.86f)
                    add(x, y, "BURST_OBJECT", 0);
                else if (kind < 0.9f)
                    add(x, y, "DROPPABLE_OBJECT", random.Integer(0, 1)), ++treats;
            }
        // Each text carries on after "GoalType": in the format below, so it starts with the bare
        // name. The drop goal asks for one treat more than was placed, four for three, so it is
        // never 0 and those treats alone don't meet it.
        const std::string goals[] = {
            R"("ClearLevelOfBubblesGoal", "Requirement": 1)", R"("FireflyGoal", "Requirement": 4)",
            fmt::format(R"("DropObjectsGoal", "Param": "Any", "Requirement": {})", treats + 1)};
        // Six valid colours are listed, so the types 0 to 3 of the random bubbles stay inside the
        // list.
        return fmt::format(R"({{"BubbleShotsAllowed": {}, "StartBubble": 9, "ValidColours": [0, 1, 2, 3, 4, 5],
                               "LevelGoals": [{{"GoalType": {}}}], "Bubbles": [{}]}})",
                           random.Integer(1, 30), goals[random.Integer(0, 2)], objects);
    }

    static void PlayRandomShot()
    {
        Random& random = Random::Play();
        constexpr int powerups[] = {BubbleController::RAINBOW, BubbleController::HORZ_CLEAR,
                                    BubbleController::VERT_CLEAR, BubbleController::COLOR_CLEAR};
        // The swap and the powerup are drawn independently, so both may come before the same shot.
        if (random.Chance(0.2f))
            TapOn(Shooter().GetSwapPoint());
        if (random.Chance(0.1f))
            Shooter().LoadPowerupBubble(powerups[random.Integer(0, 3)]);
        // The upward part is fixed at 1, so even the flattest shot, at 4 to 1, still rises at
        // about 14 degrees.
        Shoot({random.Real(-4, 4), 1});
    }

    static std::string Describe()
    {
        std::string text = fmt::format("{} shots, input {}, goals complete {}\n", Game().GetShotsRemaining(),
                                       Shooter().IsInIdleState(), Game().LevelControllerObj->AreGoalsComplete());
        for (const Ref<BubbleObject>& bubble : BubbleController::CurrentBubbleControllerObj->BubbleList)
            if (!bubble->IsIdle())
                text += fmt::format("{} {} at {} {}\n", bubble->GetObject().Name, bubble->GetColourID(),
                                    bubble->GetObject().GetPosition().X, bubble->GetObject().GetPosition().Y);
        return text;
    }
};
}

TEST_F(BubblePopSoakTest, EveryGameGoesOnToItsEnd)
{
    Soak(12,
         [&](int)
         {
             Load(MakeLevel());
             // A level gives at most 30 shots, but powerup bubbles cost none, so the limit leaves
             // plenty of room and still ends a game that never finishes. HasFailure stops the
             // round after the first failed check.
             for (int shot = 0; shot < 300 && !Game().IsOver() && !HasFailure(); ++shot)
             {
                 PlayRandomShot();
                 ASSERT_TRUE(StepUntilTurn()) << Describe();
             }
             EXPECT_TRUE(Game().IsOver());
             // Taken as soon as the game is over, then compared after 300 more frames. A won game
             // may go on dropping treats, but a lost one mustn't count another.
             const int fallen = LevelController::GetDroppedObjectCount();
             Step(300);
             EXPECT_TRUE(Game().HasWon() || LevelController::GetDroppedObjectCount() == fallen)
                 << "a treat fell after the level was lost";
             World::Clear();
         });
}
}
