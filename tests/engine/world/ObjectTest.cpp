/*
 * Exercises objects and components from creation to destruction: the order of their hooks, their
 * routines and tasks, references, cloning and parents. The components below mostly write down what
 * happens to them, in Calls or Sum, and the tests compare these records after a known number of
 * steps. Some effects are immediate, such as "created" and "enabled" upon activation, while
 * "started" and "update" need a Step. Where a test checks something before it steps, that order is
 * part of what it proves.
 */
#include "WorldTest.h"

#include "engine/core/Action.h"
#include "engine/world/Task.h"

namespace
{
struct Part
{
    int Size = 1;
    std::vector<Ref<Object>> Neighbours;
    FIELDS(Size, Neighbours)
};

// Records its hooks and the progress of its coroutines. Partner, Own and Told are listed as fields
// and Add as an operation, which the clone test relies on; Calls and Sum are mere records and
// aren't listed.
class Probe : public Component
{
public:
    std::vector<std::string> Calls;
    Ref<Probe> Partner;
    Part Own;
    Action<int> Told;
    int Sum = 0;

    void OnCreated() override { Calls.push_back("created"); }
    void OnEnabled() override { Calls.push_back("enabled"); }
    void OnStarted() override { Calls.push_back("started"); }
    void Update() override { Calls.push_back("update"); }
    void OnDisabled() override { Calls.push_back("disabled"); }
    void Add(int number) { Sum += number; }
    // Counts before it waits for the first time, so Sum is already 1 when StartRoutine returns.
    Routine CountFrames()
    {
        while (true)
        {
            ++Sum;
            co_await NextFrame{};
        }
    }
    Routine Inner()
    {
        Calls.push_back("inner");
        co_await Seconds{0.1f};
        Calls.push_back("inner done");
    }
    Routine Outer()
    {
        co_await Inner();
        Calls.push_back("outer done");
    }
    // Reads Sum only after the wait, by which time the test has already destroyed the component's
    // object.
    Task<int> Think()
    {
        co_await Seconds{0.05f};
        co_return Sum + 1;
    }

private:
    FIELDS(Partner, Own, Told)
    OPERATIONS(Add)
};

// Switches its neighbour off before that has begun.
class Lullaby : public Component
{
public:
    void OnCreated() override { Get<Probe>()->SetEnabled(false); }

private:
    FIELDS()
};

class Sings
{
public:
    virtual ~Sings() = default;
    virtual int GetVoice() const = 0;
};
// Answers with its object's layer, so that a test can tell several birds apart by a number of its
// choice.
class Bird : public Component, public Sings
{
public:
    int GetVoice() const override { return GetObject().Layer; }

private:
    FIELDS()
};

class ObjectTest : public WorldTest
{
};
}

REGISTER_COMPONENT(Probe)
REGISTER_COMPONENT(Lullaby)
REGISTER_COMPONENT(Bird)

TEST_F(ObjectTest, HooksComeInOrderAndAnInactiveObjectWaitsForThem)
{
    Object& object = Object::Create("a");
    object.SetActive(false);
    Probe& probe = object.Add<Probe>();
    Step();
    EXPECT_TRUE(probe.Calls.empty());
    object.SetActive(true);
    // There is no Step between activation and this check: both hooks run within SetActive, and
    // "started" waits for the next frame.
    EXPECT_EQ(probe.Calls, (std::vector<std::string>{"created", "enabled"}));
    Step();
    object.SetActive(false);
    Step();
    EXPECT_EQ(probe.Calls, (std::vector<std::string>{"created", "enabled", "started", "update", "disabled"}));
}

TEST_F(ObjectTest, WhatNeverBeganIsNotEnded)
{
    Object& object = Object::Create("a");
    object.SetActive(false);
    Probe& probe = object.Add<Probe>();
    object.Add<Lullaby>();
    object.SetActive(true);
    // Every component is created before the first is enabled. Lullaby therefore comes in time to
    // prevent the probe's "enabled", and without that there is no "disabled" either.
    EXPECT_EQ(probe.Calls, (std::vector<std::string>{"created"}));
    probe.SetEnabled(true);
    EXPECT_EQ(probe.Calls, (std::vector<std::string>{"created", "enabled"}));
}

TEST_F(ObjectTest, WhoeverWorksIsFoundByWhatHeIs)
{
    const auto getVoices = []
    {
        std::vector<int> voices;
        for (const Sings* one : World::Working<Sings>())
            voices.push_back(one->GetVoice());
        return voices;
    };
    const auto add = [](int voice) -> Bird&
    {
        Object& nest = Object::Create("Nest");
        nest.Layer = voice;
        nest.Add<Probe>();
        return nest.Add<Bird>();
    };
    Bird& first = add(1);
    Bird& second = add(2);
    second.GetObject().SetActive(false);
    EXPECT_EQ(getVoices(), (std::vector{1}));

    Bird& third = add(3);
    second.GetObject().SetActive(true);
    // The order is that in which they began to work, not that of creation: the second bird returns
    // after the third has come, so it stands last.
    EXPECT_EQ(getVoices(), (std::vector{1, 3, 2}));

    first.SetEnabled(false);
    third.GetObject().Destroy();
    EXPECT_EQ(getVoices(), (std::vector{2})) << "who is leaving doesn't count any more";
    World::Frame(0.1);
    World::Clear();
    EXPECT_TRUE(getVoices().empty());
}

TEST_F(ObjectTest, ADestroyedObjectAnswersUntilTheFrameEndsAndIsAbsentAfterwards)
{
    Object& listener = Object::Create("listener");
    const Ref<Probe> probe = &listener.Add<Probe>();
    Probe& teller = Object::Create("teller").Add<Probe>();
    teller.Told.Add(probe.Get(), &Probe::Add);
    probe->StartRoutine(probe->CountFrames());
    EXPECT_EQ(probe->Sum, 1);

    listener.Destroy();
    EXPECT_TRUE(probe);
    Step();
    EXPECT_FALSE(probe);
    EXPECT_EQ(probe, nullptr);
    // The call meets a listener that is gone, leaves it out and drops its entry, which is why the
    // action is empty afterwards.
    teller.Told(5);
    EXPECT_TRUE(teller.Told.IsEmpty());
}

TEST_F(ObjectTest, ACloneRefersToItsOwnPartsAndKeepsOutsideReferences)
{
    Object& outside = Object::Create("outside");
    Object& original = Object::Create("tree");
    Probe& parent = original.Add<Probe>();
    Probe& child = Object::Create("child", &original).Add<Probe>();
    parent.Partner = &child;
    child.Partner = &parent;
    parent.Own.Size = 7;
    // One neighbour lies inside the cloned tree and one outside. The copy must point to its own
    // child for the first and to the same object for the second.
    parent.Own.Neighbours = {&child.GetObject(), &outside};
    parent.Told.Add(&child, &Probe::Add);

    Object& copy = Object::Clone(original);
    Probe& parentCopy = *copy.Get<Probe>();
    Probe& childCopy = *copy.FindChild("child")->Get<Probe>();
    EXPECT_EQ(parentCopy.Partner, &childCopy);
    EXPECT_EQ(childCopy.Partner, &parentCopy);
    EXPECT_EQ(parentCopy.Own.Size, 7);
    EXPECT_EQ(parentCopy.Own.Neighbours[0], &childCopy.GetObject());
    EXPECT_EQ(parentCopy.Own.Neighbours[1], &outside);
    // The bound operation has moved along too: the 3 reaches the copied child, while the original
    // child's Sum stays 0.
    parentCopy.Told(3);
    EXPECT_EQ(childCopy.Sum, 3);
    EXPECT_EQ(child.Sum, 0);
}

TEST_F(ObjectTest, RoutinesCallOthersAndEndWithDeactivation)
{
    Probe& probe = Object::Create("a").Add<Probe>();
    // Drops the hooks that ran when the component was added, so that only the routine's entries
    // remain.
    probe.Calls.clear();
    probe.StartRoutine(probe.Outer());
    EXPECT_EQ(probe.Calls, (std::vector<std::string>{"inner"}));
    // The wait of 0.1 seconds isn't over after five steps but is after six. Outer goes on in the
    // same step in which Inner ends.
    for (int frame = 0; frame < 5; ++frame)
        Step();
    EXPECT_EQ(std::count(probe.Calls.begin(), probe.Calls.end(), "inner done"), 0);
    Step();
    EXPECT_EQ(std::count(probe.Calls.begin(), probe.Calls.end(), "outer done"), 1);

    probe.StartRoutine(probe.CountFrames());
    probe.GetObject().SetActive(false);
    Step();
    // The 1 comes from the immediate start; deactivation ended the routine before it could count
    // another frame.
    EXPECT_EQ(probe.Sum, 1);
}

TEST_F(ObjectTest, ATaskOutlivesItsComponent)
{
    Probe& probe = Object::Create("a").Add<Probe>();
    probe.Sum = 41;
    const Task<int> thought = probe.Think();
    probe.GetObject().Destroy();
    for (int frame = 0; frame < 4; ++frame)
        Step();
    ASSERT_TRUE(thought.IsDone());
    EXPECT_EQ(thought.GetResult(), 42);
}

TEST_F(ObjectTest, KeepsItsWorldPlaceWhenItChangesItsParent)
{
    Object& parent = Object::Create("parent");
    parent.SetPosition({3, 1});
    parent.SetRotation(90);
    parent.SetLocalScale(2);
    Object& child = Object::Create("child");
    child.SetPosition({5, 5});
    child.SetParent(&parent);
    EXPECT_NEAR(child.GetPosition().X, 5, 1e-4);
    EXPECT_NEAR(child.GetPosition().Y, 5, 1e-4);
    // The child lies (2, 4) away from the parent. Turned back by 90 degrees that is (4, -2), and
    // divided by the scale of 2 it is (2, -1).
    EXPECT_NEAR(child.GetLocalPosition().X, 2, 1e-4);
    EXPECT_NEAR(child.GetLocalPosition().Y, -1, 1e-4);
    EXPECT_NEAR(child.GetRotation(), 0, 1e-4);
}
