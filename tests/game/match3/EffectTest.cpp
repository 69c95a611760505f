/*
 * Checks visual effects by what can be read from the world: a match burst's tint, the board's
 * position during a shake, a beam's lifetime and the sprites of the board's frame. The fixture
 * loads one row of six cells before each test, and the frame test then replaces it with boards of
 * its own. Effects advance through Step, so their end is checked after a set number of frames.
 */
#include "BoardTest.h"

#include "engine/drawing/Color.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/effects/DiscoLine.h"
#include "game/match3/effects/MatchEffectsFactory.h"
#include "game/match3/effects/NormalMatchEffect.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"
#include "game/match3/effects/ShakeTransformEffect.h"

namespace Match3
{
namespace
{
class EffectTest : public BoardTest
{
protected:
    void SetUp() override { LoadRows({"......"}); }

    static Color GetHalo(bool doColorMatchParticles)
    {
        // The new burst is expected at the back of the list, since an earlier one may still be
        // there.
        MatchEffectsFactory::Instance->CreateNormalMatchEffect({}, PieceType::RED, doColorMatchParticles);
        return World::All<NormalMatchEffect>().back()->GetObject().FindChild("Halo")->Get<SpriteRenderer>()->Tint;
    }
};
}

TEST_F(EffectTest, BurstOfAMatchedPieceTakesItsColourWhenAskedAndVanishes)
{
    EXPECT_EQ(GetHalo(false), Color());
    EXPECT_NE(GetHalo(true), Color());
    Step(90);
    EXPECT_TRUE(World::All<NormalMatchEffect>().empty());
}

TEST_F(EffectTest, BoardShakenTwiceStandsWhereItStood)
{
    auto& shake = *GetBoard().Get<ShakeTransformEffect>();
    const Vector2 place = GetBoard().GetObject().GetLocalPosition();
    shake.Begin();
    Step();
    // Without this, the last check would also pass for a shake that moves nothing.
    EXPECT_NE(GetBoard().GetObject().GetLocalPosition(), place);
    // Begins again while the board is displaced: that place must not become the one it returns to.
    shake.Begin();
    Step(12);
    EXPECT_EQ(GetBoard().GetObject().GetLocalPosition(), place);
}

TEST_F(EffectTest, BeamEndsWithThePieceThatItReachesFor)
{
    static const Asset<Template> Beam("match3/disco_line");
    const Ref<DiscoLine> line = Object::Create(*Beam).Get<DiscoLine>();
    line->SetUp(At(5, 0));
    Step();
    EXPECT_TRUE(line);
    Remove(5, 0);
    Step(3);
    EXPECT_FALSE(line);
}

TEST_F(EffectTest, FrameClosesAroundTheBoardAndItsHoles)
{
    // A 3 x 3 board has 12 outer edges and 4 corners. A hole in the middle adds 4 edges and 4
    // inner corners. A missing corner cell takes 2 edges away and bares 2 others, and turns one
    // corner into two plus an inner one.
    const struct
    {
        const char* MissingTiles;
        std::map<std::string, int> Frame;
    } cases[] = {{"", {{"board/border_line", 12}, {"board/border_corner", 4}}},
                 {R"({"PositionX": 1, "PositionY": 1})",
                  {{"board/border_line", 16}, {"board/border_corner", 4}, {"board/border_corner_inner", 4}}},
                 {R"({"PositionX": 0, "PositionY": 0})",
                  {{"board/border_line", 12}, {"board/border_corner", 5}, {"board/border_corner_inner", 1}}}};
    for (const auto& one : cases)
    {
        Load(fmt::format(
            R"({{"Width": 3, "Height": 3, "AvailableGems": ["RED", "BLUE", "GREEN"], "MissingTiles": [{}]}})",
            one.MissingTiles));
        Step(2);
        // Counts over the whole world, so a frame left from the board before would show up too.
        std::map<std::string, int> frame;
        for (const SpriteRenderer* renderer : World::All<SpriteRenderer>())
            if (const std::string& name = renderer->Sprite.GetName(); name.starts_with("board/border"))
                ++frame[name];
        EXPECT_EQ(frame, one.Frame) << one.MissingTiles;
    }
}
}
