/*
 * Plays stories through NarrativeManager and checks how taps and frames move them on, and who
 * hears of their end. Load takes an action for the end, which Reader counts: a story told to its
 * end or skipped adds one, a forced end adds nothing. A separate test runs one background fade
 * from JSON values, without the manager.
 */
#include "WorldTest.h"

#include "engine/interface/Image.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "game/narrative/NarrativeBackground.h"
#include "game/narrative/NarrativeManager.h"
#include "game/narrative/NarrativeRunner.h"
#include "game/narrative/NarrativeSkipButton.h"

using namespace Common::NarrativeKit;

namespace
{
class Reader : public Component
{
public:
    int Ended = 0;
    void OnEnd() { ++Ended; }
    // Each call makes a new action bound to this same component, so the ends of several stories
    // add up in Ended.
    Action<> End()
    {
        Action<> end;
        end.Add(this, &Reader::OnEnd);
        return end;
    }
};

// The game's own story, told to the end.
class NarrativeTest : public WorldTest
{
protected:
    NarrativeTest()
    {
        // The manager has to exist before GetManager is used, which follows its Instance pointer
        // unchecked.
        Object::Create(*Template::Find("narrative/manager"));
        _reader = &Object::Create("Reader").Add<Reader>();
    }

    static NarrativeManager& GetManager() { return *NarrativeManager::Instance; }
    // An object that isn't found counts as not shown, so false covers both a hidden picture and
    // one that is gone.
    static bool IsShown(const char* name)
    {
        const Object* object = World::Find(name);
        return object && Picking::IsShown(*object);
    }
    static void Tap()
    {
        Input::Press({100, 100});
        // A frame between press and release lets the game see the finger down before it goes up.
        Step();
        Input::Release({100, 100});
        Step();
    }

    Ref<Reader> _reader;
};
}
REGISTER_COMPONENT(Reader)

TEST_F(NarrativeTest, EachTapLeadsOnToTheNextPictureOnceNothingMovesAnyMore)
{
    // Written unlike the "LightsOut" of the other tests: the story is found whatever the case of
    // its letters.
    ASSERT_TRUE(GetManager().Load("lightsOUT", {}, _reader->End()));
    Step(10);
    Tap(); // too early: the first picture is still coming
    Step(90);
    EXPECT_TRUE(IsShown("Evening"));
    EXPECT_FALSE(IsShown("Mascot/Light"));
    Tap();
    Step(90);
    EXPECT_FALSE(IsShown("Evening"));
    EXPECT_TRUE(IsShown("Dark"));
    Tap();
    Step(90);
    Tap();
    Step(90);
    EXPECT_TRUE(IsShown("Mascot/Light"));
    Tap();
    // The last tap removes the picture at once, but the end is reported some frames later.
    EXPECT_FALSE(IsShown("Moth"));
    EXPECT_EQ(_reader->Ended, 0);
    Step(60);
    EXPECT_EQ(_reader->Ended, 1);
    EXPECT_FALSE(GetManager().IsRunning());
}

TEST_F(NarrativeTest, SkippingTellsItsListenersAndAForcedEndNobody)
{
    EXPECT_FALSE(GetManager().Load("Unknown"));
    GetManager().Load("LightsOut", {}, _reader->End());
    Step(5);
    Object::Create("Button").Add<NarrativeSkipButton>().Skip();
    EXPECT_EQ(_reader->Ended, 1);
    EXPECT_FALSE(GetManager().IsRunning());

    GetManager().Load("LightsOut", {}, _reader->End());
    GetManager().ForceEndNarrative();
    Step(2);
    // Still 1, from the skip before: the forced end didn't call the action it was given.
    EXPECT_EQ(_reader->Ended, 1);
    EXPECT_FALSE(World::First<NarrativeRunner>());
}

TEST_F(NarrativeTest, AStoryWhoseSceneIsGoneIsOver)
{
    GetManager().Load("LightsOut");
    World::LoadScene("StubScene", SceneMode::Single);
    Step(2);
    EXPECT_FALSE(GetManager().IsRunning());
}

TEST_F(NarrativeTest, AFadeBeginsAndEndsWithExactlyItsColours)
{
    Object& object = Object::Create("Background");
    auto& image = object.Add<Image>();
    auto& background = object.Add<NarrativeBackground>();
    Json::Read(R"({"_backgroundDatas": [{"StageBeginState": "ANIMATE",
                   "FadeInValues": {"startColor": [0, 0, 0], "endColor": [1, 0, 0], "Duration": 0.5}}]})",
               TypeOf<NarrativeBackground>(), &background, nullptr);
    background.SetUp(0, {});
    EXPECT_EQ(image.Tint, Color(0, 0, 0));
    Step(15);
    // Comes halfway through the 0.5 seconds. Had it started the fade afresh, red would be back at
    // 0 and not near 0.5.
    background.SetUp(0, {}); // one fade at a time
    EXPECT_NEAR(image.Tint.R, 0.5f, 0.05f);
    Step(20);
    EXPECT_EQ(image.Tint, Color(1, 0, 0));
    EXPECT_FALSE(background.IsFading());
}
