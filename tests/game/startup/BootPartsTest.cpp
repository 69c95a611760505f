/*
 * Checks three parts used at startup: singletons, the state machine and the loading screen. Two
 * small components stand in for real ones: Keeper is a plain singleton, and Talker writes down
 * each call it gets as a state. The loading screen is judged by the text of its counter, which has
 * to go on from one screen object to the next.
 */
#include "WorldTest.h"

#include "engine/interface/Text.h"
#include "game/startup/platform/DeepLinkManager.h"
#include "game/common/scenes/LoadingScreenUI.h"
#include "game/common/states/StateMachine.h"

using Common::LoadingScreenUI;

namespace
{
class Keeper : public Common::MonoBehaviourSingleton<Keeper>
{
};

class Talker : public Common::State
{
public:
    void OnEnter() override { Say("in"); }
    void OnExit() override { Say("out"); }
    void OnStateUpdate() override { Say("on"); }
    // Shared by all talkers, so that the order between two states can be seen. It outlives a test
    // and is therefore cleared before use.
    static inline std::vector<std::string> Said;

private:
    void Say(const std::string& word) const { Said.push_back(GetObject().Name + " " + word); }
    FIELDS()
};

class BootPartsTest : public WorldTest
{
protected:
    static std::string CounterOf(const LoadingScreenUI& screen)
    {
        return screen.GetObject().FindChild("Bar/Number")->Get<Text>()->Content;
    }
};
}

REGISTER_COMPONENT(Keeper)
REGISTER_COMPONENT(Talker)

TEST_F(BootPartsTest, OneOfItsKindRemains)
{
    // Asking for this kind creates nothing: it gives null and logs one line.
    EXPECT_FALSE(Keeper::Instance());
    EXPECT_EQ(CountLogged("Keeper Instance is null"), 1);
    const Keeper& first = Object::Create("first").Add<Keeper>();
    const Ref<Object> second = &Object::Create("second");
    second->Add<Keeper>();
    Step();
    // The whole second object goes, not just its component, and the Ref then reads as null.
    EXPECT_FALSE(second);
    EXPECT_EQ(Keeper::Instance(), &first);

    // This one is made when it is asked for, but not any more when the game ends.
    const Ref<DeepLinkManager> links = DeepLinkManager::Instance();
    EXPECT_EQ(DeepLinkManager::Instance(), links);
    links->GetObject().Destroy();
    Step();
    EXPECT_FALSE(DeepLinkManager::Instance());
}

TEST_F(BootPartsTest, AStateIsLeftBeforeTheNextBegins)
{
    Talker::Said.clear();
    Common::StateMachine& machine = Object::Create("machine").Add<Common::StateMachine>();
    Talker& idle = Object::Create("idle").Add<Talker>();
    Talker& busy = Object::Create("busy").Add<Talker>();
    // No machine has entered a state yet, so this frame adds no word.
    Step();
    machine.SetState(&idle);
    // Setting the current state again is a full change: it is left and entered once more.
    machine.SetState(&idle);
    machine.SetState(&busy);
    Step();
    machine.SetState<Talker>(); // it was given none
    // The failed search and this call together add a single "busy out", and the frame after them
    // adds nothing.
    machine.SetState(nullptr);
    Step();
    EXPECT_EQ(Talker::Said, (std::vector<std::string>{"idle in", "idle out", "idle in", "idle out", "busy in",
                                                      "busy on", "busy out"}));
    EXPECT_EQ(CountLogged("StateMachine cannot find state"), 1);
}

TEST_F(BootPartsTest, TheBarFollowsTheStepsAcrossScenesAndFillsWithTheMenu)
{
    const Template& look = *Template::Find("boot/loading_screen");
    LoadingScreenUI& first = *Object::Create(look).Get<LoadingScreenUI>();
    first.StartLoadingStep(10); // the title's 62 units, two seconds' way
    // Half a second at 31 units a second is 15.5, shown as 15. The long frame would add 31 more,
    // but the limit of five makes it 20.5, shown as 20.
    Step(30);
    EXPECT_EQ(CounterOf(first), "15/100");
    World::Frame(1); // a hitch moves it by no more than five
    EXPECT_EQ(CounterOf(first), "20/100");

    LoadingScreenUI& second = *Object::Create(look).Get<LoadingScreenUI>();
    // A new screen starts at the goal of the step that the first one had begun, not at the 20 it
    // had reached.
    EXPECT_EQ(CounterOf(second), "62/100");
    second.StartLoadingStep(99); // one that nobody planned
    second.LoadingComplete("Match3");
    // Neither the unknown step nor the end of another scene fills the bar: it creeps on by one in
    // a whole second. Only the menu scene fills it, and that within one frame.
    Step(60);
    EXPECT_EQ(CounterOf(second), "63/100");
    second.LoadingComplete("MainMenuScene");
    Step();
    EXPECT_EQ(CounterOf(second), "100/100");
}
