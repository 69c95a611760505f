/*
 * Checks what moves a tutorial from stage to stage, what ends it, and what is then remembered as
 * learned. Tests describe stages in JSON through the fixture, play with Tap and Step, and look at
 * the stage index, whether the tutorial runs, and how many clicks reached the buttons. A listener
 * writes the manager's events into one string, so their order can be compared as a whole. Sixty
 * frames make a second, which the waiting times rely on.
 */
#include "TutorialTest.h"

#include "game/tutorial/TutorialHook.h"

using namespace Common::TutorialKit;

namespace
{
// One whole stage; tests join several with a comma to make a longer tutorial.
constexpr const char* Click = R"({"TriggerNextStageAction": {"TriggerType": "SCREEN_CLICK"}})";
// Both buttons may end this stage, but the highlight lies on Left alone, so a tap on Right has to
// be stopped by the darkened background.
constexpr const char* LeftOnly = R"({"UseDarkenBackground": true, "HighlightInfos": [{"TargetName": "Left"}],
                                     "TriggerNextStageAction": {"TriggerType": "BUTTON", "TargetTriggerName": "Left,Right"}})";

class Listener : public Component
{
public:
    std::string Heard;
    void Begin() { Heard += "begin "; }
    void Fail() { Heard += "failed "; }
    void Flag() { Heard += "flagged "; }
    void End() { Heard += "end "; }
    // Starts a tutorial from inside the event that it listens to, before the manager has returned
    // from sending it.
    void Chain()
    {
        Heard += "chain ";
        TutorialManager::Instance->Load("Lesson", true);
    }

    // Added after Teach, a listener has missed the beginning, so what it hears starts with the end
    // or the failure.
    static Listener& Add()
    {
        auto& listener = Object::Create("Listener").Add<Listener>();
        TutorialManager& manager = *TutorialManager::Instance;
        manager.TutorialBeginAddListener(listener.To(&Listener::Begin));
        manager.AddTutorialFailedListener(listener.To(&Listener::Fail));
        manager.OnFlaggedCompleteAddListener(listener.To(&Listener::Flag));
        manager.TutorialEndAddListener(listener.To(&Listener::End));
        return listener;
    }
    Action<> To(void (Listener::*operation)())
    {
        Action<> action;
        action.Add(this, operation);
        return action;
    }
};
}
REGISTER_COMPONENT(Listener)

TEST_F(TutorialTest, OnlyTheAwaitedGameActionEndsAStageAndOnlyOnceItsConditionHolds)
{
    Teach(std::string(R"({"TriggerNextStageAction": {"TriggerType": "GAME_ACTION", "GameActionNumber": 2}}, )") +
          Click);
    // Sends a game action with a condition that never changes. Neither 1 nor 3 is the awaited
    // number, so a condition that holds makes no difference.
    const auto report = [](int action, bool holds)
    {
        GetManager().TriggerNextStage(action, [holds] { return holds; });
        Step(3);
    };
    report(1, true);
    report(3, true);
    EXPECT_EQ(GetManager().GetGameActionTriggerValue(), 2);
    bool isAtRest = false;
    // The condition is asked again in later frames: it keeps the stage for 60 frames while false,
    // and the stage ends soon after it turns true without a second report. It refers to a local
    // variable, which has to live that long.
    GetManager().TriggerNextStage(2, [&] { return isAtRest; });
    Step(60);
    EXPECT_EQ(GetStage(), 0);
    EXPECT_FALSE(GetManager().MouseOverHighlight()); // what was begun is not disturbed
    isAtRest = true;
    Step(3);
    EXPECT_EQ(GetStage(), 1);
    // The second stage awaits a click, and -1 stands for no awaited action.
    EXPECT_EQ(GetManager().GetGameActionTriggerValue(), -1);
}

TEST_F(TutorialTest, ATouchThatWasMeantForTheGameDoesNotEndWhatNobodyHasReadYet)
{
    // 0.7 seconds are 42 frames and a tap takes 3. The first two taps fall within them and are
    // ignored; after 45 more frames a tap counts.
    Teach(std::string(Click) + ", " + Click, "", R"("TimeToRead": 0.7)");
    Tap(*_left);
    Tap(*_left);
    EXPECT_EQ(GetStage(), 0);
    Step(45);
    Tap(*_left);
    // The stage has just changed and its own reading time has begun, so this second tap must not
    // end it too.
    Tap(*_left);
    EXPECT_EQ(GetStage(), 1);
    Step(45);
    Tap(*_left);
    EXPECT_FALSE(IsRunning());
}

TEST_F(TutorialTest, AnImmediateStageGoesByItsClock)
{
    // Two seconds are 120 frames. The tap and 100 frames make 103, which is too early; 20 more
    // make 123. The tap itself shortens nothing.
    Teach(R"({"TriggerNextStageAction": {"TriggerType": "IMMEDIATE", "WaitDuration": 2}})");
    Tap(*_left);
    Step(100);
    EXPECT_TRUE(IsRunning());
    Step(20);
    EXPECT_FALSE(IsRunning());
}

TEST_F(TutorialTest, AStageOfGameCodeWaitsForItHoweverEarlyItWasTold)
{
    // Told before the tutorial begins, this is not saved up for it. The tap below is not enough
    // either; the call made during the stage ends it.
    GetManager().DoManualAdvance();
    Teach(R"({"TriggerNextStageAction": {"TriggerType": "SCREEN_CLICK", "UseManualAdvance": true}})");
    Tap(Vector2{10, 10});
    Step(60);
    EXPECT_TRUE(IsRunning());
    GetManager().DoManualAdvance();
    Step(3);
    EXPECT_FALSE(IsRunning());
}

TEST_F(TutorialTest, TheHighlightLetsOnlyTheRightTapThrough)
{
    Teach(std::string(LeftOnly) + ", " + Click);
    Tap(*_right);
    EXPECT_EQ(_clicks, 0);
    EXPECT_EQ(GetStage(), 0);
    Tap(*_left);
    EXPECT_EQ(_clicks, 1);
    EXPECT_EQ(GetStage(), 1);
    // Calls the button directly without a tap on the screen, so the click stage that now runs must
    // not react, and the first stage must have let go of its buttons.
    _right->Click(); // neither button means the tutorial any more
    Step(3);
    EXPECT_EQ(GetStage(), 1);
}

TEST_F(TutorialTest, AClickIntoAHighlightMayHaveToBeginThere)
{
    // Left unfinished on purpose, since the loop adds the last member, if there is one, and the
    // closing braces.
    const std::string way = R"({"UseDarkenBackground": true, "HighlightInfos": [{"TargetName": "Left"}],
                                "TriggerNextStageAction": {"TriggerType": "HIGHLIGHT_CLICK")";
    for (const bool isConstrained : {true, false})
    {
        Teach(way + (isConstrained ? R"(, "ConstrainClickToHighlightBounds": true}})" : "}}"));
        // The finger goes down outside the highlight and comes up inside it. With the constraint
        // the stage goes on, without it the release is enough.
        Input::Press({10, 10});
        Step();
        Input::Move(Picking::CenterOf(_left->GetObject()));
        Step();
        Input::Release(Picking::CenterOf(_left->GetObject()));
        Step(3);
        EXPECT_EQ(IsRunning(), isConstrained);
    }
}

TEST_F(TutorialTest, WhoeverWaitsOrTapsAroundMaySkipForGood)
{
    for (const bool isPatient : {true, false})
    {
        // The round before left the lesson learned, and without this IsLearned below would prove
        // nothing about the present one.
        GetManager().SetAllTutorialsCompleted("");
        Teach(LeftOnly);
        Listener& listener = Listener::Add();
        // Either 590 frames or six taps beside the highlight are still too few for the button. The
        // next 60 frames or the seventh tap bring it, and 30 more frames give it time to appear.
        if (isPatient)
            Step(590);
        else
            for (int tap = 0; tap < 6; ++tap)
                Tap(Vector2{10, 900});
        EXPECT_FALSE(IsShown("SkipTutorialButton"));
        isPatient ? Step(60) : Tap(Vector2{10, 900});
        Step(30);
        ASSERT_TRUE(IsShown("SkipTutorialButton"));
        Tap(*World::Find("SkipTutorialButton"));
        EXPECT_FALSE(IsRunning());
        EXPECT_TRUE(GetManager().IsLearned("Lesson"));
        // Skipping counts as a failure, yet the tutorial is marked as complete before its end is
        // told, so it will not come back.
        EXPECT_EQ(listener.Heard, "failed flagged end ");
        Tap(*_right);
        // Right can be reached again once the darkened background is gone. The exchange also sets
        // the count to zero for the next round.
        EXPECT_EQ(std::exchange(_clicks, 0), 1);
    }
}

TEST_F(TutorialTest, ATutorialThatCannotGoOnEndsAndLeavesTheSceneUsable)
{
    // In turn: a highlight without its target, a trigger list with one name missing, a trigger
    // that exists but has no button, and no stages at all.
    const char* broken[] = {
        R"({"UseDarkenBackground": true, "HighlightInfos": [{"TargetName": "Nothing"}]})",
        R"({"TriggerNextStageAction": {"TriggerType": "BUTTON", "TargetTriggerName": "Left,Nothing"}})",
        R"({"TriggerNextStageAction": {"TriggerType": "BUTTON", "TargetTriggerName": "Menu"}})",
        "",
    };
    for (const char* stages : broken)
    {
        // Has to be there before Teach, because these tutorials are over by the time Load returns.
        Listener& listener = Listener::Add();
        // Load still answers true here, since the name is known. It answers false for an unknown
        // or empty name, as checked below.
        EXPECT_TRUE(Teach(stages));
        EXPECT_FALSE(IsRunning()) << stages;
        EXPECT_TRUE(listener.Heard.ends_with("failed flagged end ")) << stages;
        Tap(*_left);
        EXPECT_EQ(std::exchange(_clicks, 0), 1) << stages;
    }
    EXPECT_FALSE(GetManager().Load("Unknown", true));
    EXPECT_FALSE(GetManager().Load("", true));
}

TEST_F(TutorialTest, ASceneThatIsLeftEndsItWithoutCountingAsLearned)
{
    Teach(LeftOnly);
    Listener& listener = Listener::Add();
    // Loading a single scene removes what belongs to the old one, and the listener must outlive it
    // to hear the end.
    listener.GetObject().MakePersistent();
    World::LoadScene("StubScene", SceneMode::Single);
    Step(2);
    EXPECT_FALSE(IsRunning());
    // Neither failed nor flagged is heard, so the player can be taught this again later.
    EXPECT_EQ(listener.Heard, "end ");
    EXPECT_EQ(GetManager().GetAllTutorialsCompleted(), "");
}

TEST_F(TutorialTest, TheEndOfOneMayBeginTheNext)
{
    Teach(Click);
    Listener& listener = Listener::Add();
    // Joins the end event after End, which is why the words come in that order.
    GetManager().TutorialEndAddListener(listener.To(&Listener::Chain));
    Tap(Vector2{10, 10});
    EXPECT_EQ(listener.Heard, "end chain ");
    EXPECT_TRUE(IsRunning());
    // The first tutorial is still closing when the second begins, and its clearing up must not
    // take the canvases of the new one.
    EXPECT_TRUE(GetManager().HasCanvases());
    EXPECT_FALSE(GetManager().Load("Lesson", true)); // one at a time
    Tap(Vector2{10, 10});
    // Chain does not start a third run when the second one ends.
    EXPECT_FALSE(IsRunning());
}

TEST_F(TutorialTest, TheListOfWhatIsLearnedKeepsItsOrderAndItsGaps)
{
    Teach(Click);
    TutorialManager& manager = GetManager();
    manager.SetAllTutorialsCompleted("A");
    manager.AddCompletedTutorial("B");
    manager.AddCompletedTutorial("A");
    EXPECT_EQ(manager.GetAllTutorialsCompleted(), "A,B");
    manager.SetAllTutorialsCompleted("A,,B,C,A");
    // The gap between two commas counts as an entry with an empty name, and the set holds the
    // repeated A once.
    EXPECT_EQ(manager.GetCompletedTutorialsHashSet(), (std::set<std::string>{"", "A", "B", "C"}));
    manager.DebugResetSpecificTutorials(" A, X ,C");
    // Spaces around a name are ignored and the unknown X changes nothing. A, gap, B, C, A loses
    // its first A and its C, which leaves gap, B, A.
    EXPECT_EQ(manager.GetAllTutorialsCompleted(), ",B,A");
}

TEST_F(TutorialTest, WordsOfTheCallerFillWhatTheDescriptionLeavesOpen)
{
    // The numbers in braces are places for words, counted from 0. The popup needs two words and is
    // first given one.
    const char* const open = R"({"UseDarkenBackground": true, "HighlightInfos": [{"TargetName": "{0}"}],
                                 "PopupInfos": [{"TargetSide": "Free", "Text": "{1}, {0}"}],
                                 "TriggerNextStageAction": {"TriggerType": "BUTTON", "TargetTriggerName": "{0}"}})";
    TutorialDynamicConfig words;
    words.AddReplaceableUIElementTargetWords(TutorialUIElementType::HIGHLIGHT, {{0, 0, {"Left"}}});
    words.AddReplaceableTargetTriggerText(0, {"Left"});
    words.AddReplaceablePopupText(0, {"now"});
    for (const bool hasAllWords : {false, true})
    {
        Describe(open);
        // The words have to be set before Load, as the stage is checked straight after it with no
        // frame between.
        GetManager().SetDynamicConfig(words);
        GetManager().Load("Lesson", true);
        EXPECT_EQ(IsRunning(), hasAllWords);
        // The first round logs the missing word and ends the tutorial; the second has both words,
        // shows Tap, now, and adds no further error.
        EXPECT_EQ(CountLogged("for text. Error message"), 1);
        words.AddReplaceablePopupText(0, {"Tap"}); // joins the first
    }
    Tap(*_left);
    EXPECT_FALSE(IsRunning());
}

TEST_F(TutorialTest, AHookStartsOnlyWhatItListsForThatLevel)
{
    auto& hook = Object::Create("Dialog").Add<TutorialHook>();
    // Writes a new list into the same hook through JSON, then starts it. The doubled braces come
    // out of the formatting as single ones.
    const auto start = [&](int level, const char* listed)
    {
        Json::Read(fmt::format(R"({{"_tutorialInfos": [{{"Name": "{}", "RunLevel": 6}}]}})", listed),
                   TypeOf<TutorialHook>(), &hook, nullptr);
        hook.StartTutorial(level, {}, {}, {}, true);
        return IsRunning();
    };
    Teach(Click, R"("TutorialStartType": "HOOK", "RunLevel": 6, )");
    Tap(Vector2{10, 10});
    // Teach has already run the lesson once to its end, and the hook would refuse what is learned.
    GetManager().SetAllTutorialsCompleted("");
    EXPECT_FALSE(start(6, "Other"));
    // The hook lists the lesson for level 6, so level 5 starts nothing although the name fits.
    EXPECT_FALSE(start(5, "Lesson"));
    EXPECT_TRUE(start(6, "Lesson"));
    Tap(Vector2{10, 10});
    EXPECT_FALSE(start(6, "Lesson")); // learned
}

TEST_F(TutorialTest, ANewThingIsExplainedOnceAtTheFirstLevelThatHasIt)
{
    Describe(Click, R"("About": "CRATE", "RunLevel": 3, )");
    TutorialManager& manager = GetManager();
    // Level 5 would do, but no object has been named as the crate yet, so there is nothing to
    // explain.
    EXPECT_EQ(manager.FindNext({}, 5), "");
    manager.SetSubjects({{"CRATE", &_left->GetObject()}});
    // The names are alternatives: nothing is called Nowhere, so the search goes on to the subject
    // and gives its object.
    EXPECT_EQ(manager.FindTarget("Nowhere|CRATE"), &_left->GetObject());
    EXPECT_EQ(manager.FindNext({}, 2), "");
    // The lesson starts at level 3, so it is refused at 2 and still offered at 5.
    ASSERT_TRUE(manager.TeachNext({}, 5, {}, true));
    Tap(*_right);
    Step(3);
    EXPECT_FALSE(IsRunning());
    Describe(Click, R"("About": "CRATE", )"); // the next level
    manager.SetSubjects({{"CRATE", &_left->GetObject()}});
    EXPECT_FALSE(manager.TeachNext({}, 6, {}, true));
}
