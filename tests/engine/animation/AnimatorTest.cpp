/*
 * Runs animators from JSON written into a temporary content folder and compares what they do,
 * frame by frame. Make puts an Animator and a Witness on one object; the animator's events reach
 * the Witness, and the tests step the world and read its lines through SeenBy. Other tests look at
 * places, scales and colors, or at the problems that AnimatorData::Check finds. The folder has to
 * be set before an asset is named, which the fixture's constructor does, and its destructor sets
 * the old one again.
 */
#include "engine/core/AssetFolders.h"
#include "WorldTest.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Color.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/interface/CanvasGroup.h"

#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// Hears one animator. A line is the frame count and the event, so "4 in 1" says that the state
// with Number 1 was entered in the fourth frame.
class Witness : public Component
{
public:
    std::vector<std::string> Seen;
    // Raised before the animator moves on in the same step, so after Step(3) the next entry is
    // noted with a 4.
    int Frame = 0;

    void Note(std::string what) { Seen.push_back(fmt::format("{} {}", Frame, what)); }
    void Enter(int number) { Note(fmt::format("in {}", number)); }
    void Exit(int number) { Note(fmt::format("out {}", number)); }
    void Update() override { ++Frame; }

private:
    // The JSON calls Note by its name, as in [0.1, "Note", "call"], so it is listed here as an
    // operation.
    FIELDS()
    OPERATIONS(Note)
};

class AnimatorTest : public WorldTest
{
protected:
    fs::path Content = AssetFolders::GetContent();
    fs::path Folder;

    AnimatorTest()
    {
        std::string name = (fs::temp_directory_path() / "velmora-XXXXXX").string();
        // mkdtemp writes the real name over the X's, so it needs a string that it may change.
        Folder = mkdtemp(name.data());
        fs::create_directories(Folder / "animators");
        AssetFolders::Set(Folder, AssetFolders::GetBuilt());
    }
    ~AnimatorTest() override
    {
        AssetFolders::Set(Content, AssetFolders::GetBuilt());
        fs::remove_all(Folder);
    }
    // Each under a new name, as animators are read only once.
    std::string Write(std::string_view text) const
    {
        static int count = 0;
        const std::string name = fmt::format("test_{}", ++count);
        // The stream ends with this statement, so the file is complete before anybody gets its
        // name.
        std::ofstream(Folder / "animators" / (name + ".json")) << text;
        return name;
    }
    Animator& Make(std::string_view text) const
    {
        Object& object = Object::Create("animated");
        auto& witness = object.Add<Witness>();
        Animator& animator = object.Add<Animator>();
        animator.States = Asset<AnimatorData>(Write(text));
        animator.StateEntered.Add(&witness, &Witness::Enter);
        animator.StateExited.Add(&witness, &Witness::Exit);
        return animator;
    }
    static std::vector<std::string>& SeenBy(const Animator& animator) { return animator.Get<Witness>()->Seen; }
};
using Lines = std::vector<std::string>;
}

REGISTER_COMPONENT(Witness)

TEST_F(AnimatorTest, ChainsReportAtExactFramesAndCallAtTheirTimes)
{
    // At 60 frames a second, 0.5 is 30 frames and 0.25 is 15. GO is taken in frame 4, the call
    // comes 6 frames later, and One ends in 34. Flash has no Length, so it is entered and left in
    // that same frame. Two ends in 49, and AGAIN, set long before, leads into it once more. Now it
    // is used up, so in 64 Next leads to Idle, which has no Number and isn't reported.
    Animator& animator = Make(R"({ "States": {
        "Idle": { "When": { "GO": "One" } },
        "One": { "Number": 1, "Length": 0.5, "Calls": [[0.1, "Note", "call"]], "Next": "Flash" },
        "Flash": { "Number": 7, "Next": "Two" },
        "Two": { "Number": 2, "Length": 0.25, "When": { "End & AGAIN": "Two" }, "Next": "Idle" } } })");
    Step(3);
    animator.SetTrigger("GO");
    animator.SetTrigger("AGAIN");
    Step(100);
    EXPECT_EQ(SeenBy(animator), (Lines{"4 in 1", "10 call", "34 out 1", "34 in 7", "34 out 7", "34 in 2", "49 out 2",
                                       "49 in 2", "64 out 2"}));
    EXPECT_EQ(animator.GetState(), "Idle");

    // The same in one long frame.
    SeenBy(animator).clear();
    // AGAIN isn't set this time: in 1, the call, out 1, in 7, out 7, in 2 and out 2 make seven.
    animator.SetTrigger("GO");
    Step();
    World::Frame(10);
    EXPECT_EQ(SeenBy(animator).size(), 7u);
}

TEST_F(AnimatorTest, FlagsTriggersAndNumbersLeadOnFromTheirStateOrFromAny)
{
    Animator& animator = Make(R"({ "States": {
        "Idle": { "When": { "OPEN": "Open", "Hits=3": "Broken" } },
        "Open": { "When": { "!OPEN": "Idle" } },
        "Broken": { "Number": 0 },
        "Hit": { "Number": 4, "Length": 1 } },
        "Any": { "HIT": "Hit", "STUCK": "Hit" } })");
    const auto expect = [&](const char* state)
    {
        Step();
        EXPECT_EQ(animator.GetState(), state);
    };
    animator.SetBool("OPEN", true);
    expect("Open");
    animator.SetBool("OPEN", false);
    expect("Idle");
    animator.SetInteger("Hits", 2);
    expect("Idle");
    animator.SetInteger("Hits", 3);
    expect("Broken");
    SeenBy(animator).clear();
    animator.SetTrigger("HIT");
    Step(2);
    animator.SetTrigger("HIT"); // entered again
    Step(2);
    // Out 0 and in 4, then out 4 and in 4. A Number of 0 is reported, unlike none at all.
    EXPECT_EQ(SeenBy(animator).size(), 4u);
    animator.SetBool("STUCK", true); // stays set, yet enters no second time
    Step(3);
    EXPECT_EQ(SeenBy(animator).size(), 4u);
    // The flag set to false takes the trigger back as well, or Idle would lead straight to Open.
    // STUCK and Hits are cleared since they would lead on to Hit and Broken.
    animator.SetTrigger("OPEN");
    animator.SetBool("OPEN", false); // one name for both
    animator.SetBool("STUCK", false);
    animator.SetInteger("Hits", 0);
    animator.Play("Idle");
    expect("Idle");
}

TEST_F(AnimatorTest, ATriggerThatLeadsNowhereIsLogged)
{
    Animator& animator = Make(R"({ "States": { "Idle": { "When": { "OPEN": "Open" } }, "Open": {} } })");
    // No state waits for OPNE, so it is logged. Resetting an unknown trigger isn't, which is why
    // the second count is 1 too.
    animator.SetTrigger("OPNE");
    animator.SetTrigger("OPEN");
    animator.ResetTrigger("SHUT");
    EXPECT_EQ(CountLogged("minds no trigger \"OPNE\""), 1);
    EXPECT_EQ(CountLogged("minds no"), 1);
}

TEST_F(AnimatorTest, AListenerMayEndOrRestartWhatItHears)
{
    const char* states = R"({ "States": { "Start": { "Next": "Ring" },
        "Ring": { "Number": 1, "Next": "Round" }, "Round": { "Number": 2, "Next": "Ring" } } })";
    Animator& endless = Make(states); // takes no time, so it can't be allowed to run on
    Step();
    // Ring and Round lead to each other without end, so a step has to stop by itself after a few
    // of them.
    EXPECT_LE(SeenBy(endless).size(), 10u);

    Animator& animator = Make(states);
    // The Witness still notes the entry, but no "out 1" follows, and the state has no name while
    // the object is switched off.
    animator.StateEntered.Add(&animator, [&](int) { animator.GetObject().SetActive(false); });
    Step(2);
    EXPECT_EQ(SeenBy(animator), Lines{"1 in 1"});
    EXPECT_EQ(animator.GetState(), "");
    // It begins again at Start: one more "in 1" is noted, and the listener switches the object off
    // again.
    animator.GetObject().SetActive(true);
    Step();
    EXPECT_EQ(SeenBy(animator).size(), 2u);

    Animator& doomed = Make(states);
    // The animator's object is destroyed in the middle of the animator's own step. The Ref then
    // turns false, where a plain pointer would dangle.
    doomed.StateEntered.Add(&doomed, [&](int) { doomed.GetObject().Destroy(); });
    const Ref<Animator> reference = &doomed;
    Step();
    EXPECT_FALSE(reference);
}

TEST_F(AnimatorTest, MovesThingsFromWhereCodePlacedThem)
{
    Object& object = Object::Create("thing");
    object.SetLocalScale({2, -2});
    object.Add<CanvasGroup>().Alpha = 0.5f;
    Object& child = Object::Create("Lid", &object);
    auto& sprite = child.Add<SpriteRenderer>();
    sprite.Tint = {1, 0.5f, 0, 0.8f};
    Animator& animator = object.Add<Animator>();
    // Position is added to what code has set, while Scale, Alpha and Tint multiply it. No child is
    // called Gone.
    animator.States = Asset<AnimatorData>(Write(R"({ "States": {
        "Move": { "Length": 10, "Tracks": { "Position": [[0, [1, 0]]], "Scale": [[0, 0], [0.1, 0.5]], "Alpha": [[0, 0.5]],
                  "Lid:Alpha": [[0, 0.5]], "Lid:Tint": [[0, [1, 1, 1]], [0.1, [0.5, 1, 1]]], "Gone:Alpha": [[0, 0]] },
                  "When": { "REST": "Rest" } },
        "Rest": { } } })"));
    Step();
    EXPECT_EQ(object.GetLocalPosition(), (Vector2{1, 0}));
    EXPECT_EQ(object.GetLocalScale(), Vector2{});
    // Code may move a thing while it is animated; the track then counts from the new place.
    object.SetLocalPosition({5, 5});
    // This goes past the last keys at 0.1. {5, 5} + {1, 0} is {6, 5}, {2, -2} * 0.5 is {1, -1},
    // and the group's Alpha is 0.5 * 0.5. Of the sprite, red becomes 1 * 0.5 and alpha 0.8 * 0.5.
    Step(7);
    EXPECT_EQ(object.GetLocalPosition(), (Vector2{6, 5}));
    EXPECT_EQ(object.GetLocalScale(), (Vector2{1, -1}));
    EXPECT_EQ(object.Get<CanvasGroup>()->Alpha, 0.25f);
    EXPECT_EQ(sprite.Tint, (Color{0.5f, 0.5f, 0, 0.4f}));
    // Once, and not again in each of the eight frames.
    EXPECT_EQ(CountLogged("Gone"), 1);
    // Rest has no tracks, so the values fall back to what code set last, {5, 5} and not the place
    // at the start.
    animator.SetTrigger("REST");
    Step();
    EXPECT_EQ(object.GetLocalPosition(), (Vector2{5, 5}));
    EXPECT_EQ(object.GetLocalScale(), (Vector2{2, -2}));
    EXPECT_EQ(sprite.Tint, (Color{1, 0.5f, 0, 0.8f}));
}

TEST_F(AnimatorTest, ANewcomerIsDrawnAsItWasTold)
{
    const Asset<AnimatorData> states(Write(R"({ "States": {
        "Here": { "When": { "COME": "Coming" } },
        "Coming": { "Tracks": { "Scale": [[0, 0.5], [0.1, 1]] } } } })"));
    Object* object = nullptr;
    Animator& host = Make(R"({ "States": { "Start": { "Next": "Calls" }, "Calls": { "Number": 1 } } })");
    // Called for Calls alone, as Start has no Number. The newcomer is made in the middle of a
    // step, and gets its trigger before it has ever run.
    host.StateEntered.Add(&host,
                          [&](int)
                          {
                              object = &Object::Create("thing");
                              auto& animator = object->Add<Animator>();
                              animator.States = states;
                              animator.SetTrigger("COME");
                              object->SetLocalScale(object->GetLocalScale() * Vector2{-1, 1});
                          });
    Step(); // it came too late for a step of its own
    ASSERT_TRUE(object);
    // The first key of Coming, 0.5, times the mirrored {-1, 1}. Without it the thing would be seen
    // at full size for a frame.
    EXPECT_EQ(object->GetLocalScale(), (Vector2{-0.5f, 0.5f}));
    Step(10);
    EXPECT_EQ(object->GetLocalScale(), (Vector2{-1, 1}));
}

TEST_F(AnimatorTest, TheContentCheckNamesTheLineOfEachMistake)
{
    const std::string name = Write(R"({
        "States": {
            "A": { "Number": 1, "Next": "Nowhere" },
            "B": { "Length": 1, "Loops": true,
                   "Next": "A" },
            "C": { "Next": "C" },
            "D": { "Tracks": {
                "Lid:Colour": [[0, 1]],
                "Scale": [[0, 1, "wobbly"]] } },
            "E": { "Lenght": 1 }
        },
        "Any": { "X=three": "A" }
    })");
    Json::Problems problems;
    AnimatorData::Check(name, problems);
    std::vector<int> lines;
    for (const Json::Problem& problem : problems)
        lines.push_back(problem.Line);
    std::sort(lines.begin(), lines.end());
    EXPECT_EQ(lines, (std::vector<int>{3, 3, 4, 6, 8, 9, 10, 12}));
}

TEST_F(AnimatorTest, AllAnimatorsOfTheGameAreSound)
{
    // The fixture has turned to its own folder, so the game's content has to be set again first.
    AssetFolders::Set(Content, AssetFolders::GetBuilt());
    for (const std::string& key : Assets::List("animators", ".json"))
    {
        Json::Problems problems;
        // Cuts off "animators/", 10 characters, and ".json", 5 more: of "animators/door.json",
        // with 19, the 4 of "door" are left.
        AnimatorData::Check(key.substr(10, key.size() - 15), problems);
        for (const Json::Problem& problem : problems)
            ADD_FAILURE() << key << ":" << problem.Line << ": " << problem.Text;
    }
}
