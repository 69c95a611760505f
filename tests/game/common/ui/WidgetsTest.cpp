/*
 * Checks two pieces of the interface in a test world: where a grid puts its cells, and how bursts
 * of particles under one object are pooled. The grid is asked for positions at once, while the
 * bursts need Step to let time pass, since one that still plays can't be used again.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "engine/world/Template.h"
#include "engine/interface/Rectangle.h"
#include "game/common/ui/motion/CenteredGridLayoutGroup.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIParticleFactory.h"

using WidgetsTest = WorldTest;

TEST_F(WidgetsTest, AGridCentresItsLastLine)
{
    const struct
    {
        const char* Settings;
        int Count;
        // The seventh cell of three columns stands alone in its line, so in a width of 400 it is
        // at (400 - 100) / 2 = 150. With four columns the last line has three cells from 50 on,
        // and ends with the one at 250.
        Vector2 Last;
    } cases[] = {
        {R"({"_childAlignment": [0.5, 0]})", 7, {150, 200}}, // room for four columns, but three make a square
        {R"({"_childAlignment": [0.5, 0], "m_FlexibleConstraintBalanced": false})", 7, {250, 100}},
        {R"({"_childAlignment": [0.5, 0], "_startCorner": "UpperRight"})", 8, {100, 200}},
        {R"({"_constraint": "FixedRowCount", "_startAxis": "Vertical"})", 3, {100, 0}},
        {R"({})", 4, {100, 100}},
    };
    for (const auto& [settings, count, last] : cases)
    {
        auto& grid = Object::Create("Grid").Add<Common::CenteredGridLayoutGroup>();
        ASSERT_TRUE(Json::Read(settings, grid));
        EXPECT_EQ(grid.Arrange(count, {400, 400}).back(), last) << settings;
    }
}

TEST_F(WidgetsTest, BurstsOfOnePlaceAreUsedAgain)
{
    auto& factory = Object::Create("Factory").Add<Common::UIParticleFactory>();
    Object& place = Object::Create("Place");
    place.Add<Rectangle>();
    const Asset<Template> burst("menu/sparkle");
    const auto play = [&] { factory.CreatePooledAndPlay(place, burst, 2, false); };
    play();
    play();
    play(); // both are busy: nothing is seen
    EXPECT_EQ(place.GetChildren().size(), 2u);
    Step(120);
    EXPECT_FALSE(place.GetInChildren<Common::QuorvUIParticle>()->HasActiveSystems());
    play();
    EXPECT_TRUE(place.GetInChildren<Common::QuorvUIParticle>()->HasActiveSystems());
    EXPECT_EQ(place.GetChildren().size(), 2u);

    // A single instance stays out of the pool: it has to be gone by itself once it has played.
    factory.CreateSingleInstance(place, burst);
    Step(120);
    EXPECT_EQ(place.GetChildren().size(), 2u);
}
