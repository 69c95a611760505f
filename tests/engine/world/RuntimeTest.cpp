/*
 * Provokes errors and awkward moments: absent references in every kind of callback, actions
 * changed during their own call, coroutines whose object is gone, background work and endlessly
 * nested JSON. The components fail or write down what they see on purpose, and the tests check
 * that the rest of the world carries on. Many tests destroy something first and then Step, because
 * an object's removal is completed only within a frame. What happens between those two calls is
 * often the very thing tested.
 */
#include "WorldTest.h"

#include "TemporaryFolder.h"
#include "engine/core/Json.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "engine/interface/Rectangle.h"
#include "engine/world/Body.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Physics.h"
#include "engine/world/Task.h"

#include <atomic>
#include <chrono>
#include <set>
#include <thread>

// What the runtime promises to code that errs, changes its mind, or outlives its place.

namespace
{
// Errs by an absent reference wherever it is told to.
class Faulty : public Component
{
public:
    std::string FailsIn;
    Ref<Faulty> Absent;
    Action<int> Told;
    int Value = 0;
    int Updates = 0;

    // Each hook and coroutine passes its own name, and only the one chosen in FailsIn errs.
    // Nothing sets Absent, so the access through it raises the error that the test looks for in
    // the log.
    void Work(const std::string& place)
    {
        if (FailsIn == place)
            Absent->Value = 1;
    }
    void OnStarted() override { Work("start"); }
    void PhysicsStep() override { Work("physics step"); }
    void Update() override
    {
        ++Updates;
        Work("update");
    }
    void LateUpdate() override { Work("late update"); }
    void OnPaused(bool) override { Work("notice"); }
    void OnDestroyed() override { Work("destruction"); }
    Routine Wait()
    {
        co_await NextFrame{};
        Work("routine");
        const auto condition = [this]
        {
            Work("condition");
            return true;
        };
        co_await Until{condition};
    }
    Task<> WaitAsTask()
    {
        const auto condition = [this]
        {
            Work("task condition");
            return true;
        };
        co_await Until{condition};
        Work("task");
    }

private:
    FIELDS(Absent)
};

// Locals of a coroutine that look at their component when they end.
class Lingerer : public Component
{
public:
    int Value = 7;
    // Shared by all lingerers, so that it can be read when they are gone. The fixture empties it
    // before each test.
    static inline std::vector<std::string> Seen;

    // Reads its owner in the destructor, which needs the component and its object to be still in
    // memory when the coroutine's frame is torn down.
    struct Farewell
    {
        Lingerer& Owner;
        ~Farewell() { Seen.push_back(fmt::format("{} {}", Owner.Value, Owner.GetObject().Name)); }
    };
    Routine WaitForever()
    {
        const Farewell farewell{*this};
        // Far longer than the test runs, so farewell ends only because the routine is stopped from
        // outside.
        co_await Seconds{1000};
    }
    Routine Follow()
    {
        co_await NextFrame{};
        co_await NextFrame{};
        Seen.push_back(fmt::format("followed {}", Value));
    }
    Routine Never()
    {
        Seen.push_back("never");
        co_return;
    }
    // Goes on after its object is gone and tries whatever could bring something to life there. The
    // calls before the last must do nothing and raise nothing; only the last one fails.
    Task<> LookAround()
    {
        co_await NextFrame{};
        co_await NextFrame{};
        Object& object = GetObject();
        Seen.push_back(fmt::format("{} {} {}", object.Name, Get<Lingerer>() != nullptr, object.GetPosition().X));
        EXPECT_FALSE(StartRoutine(Never()).IsRunning());
        Object::Create("late", &object).SetActive(true);
        object.SetActive(false);
        object.SetActive(true);
        object.Destroy();
        SetEnabled(false);
        object.Add<Lingerer>(); // an error, which arrives in the task
    }

private:
    FIELDS(Value)
};

class RuntimeTest : public WorldTest
{
protected:
    RuntimeTest() { Lingerer::Seen.clear(); }
};
}

REGISTER_COMPONENT(Faulty)
REGISTER_COMPONENT(Lingerer)

TEST_F(RuntimeTest, AnAbsentReferenceIsANamedErrorAndTheFrameGoesOn)
{
    for (const char* place : {"start", "physics step", "update", "late update", "notice", "destruction", "routine",
                              "condition", "task", "task condition", "posted", "scene", "click", "contact"})
    {
        // Each round starts with an empty world and an empty log, or an error from the round
        // before would satisfy the check.
        World::Clear();
        Log::Clear();
        Faulty& faulty = Object::Create("faulty").Add<Faulty>();
        Faulty& neighbour = Object::Create("neighbour").Add<Faulty>();
        faulty.FailsIn = place;
        faulty.StartRoutine(faulty.Wait());
        // The task isn't kept, yet it runs on, and its error must still be logged.
        faulty.WaitAsTask();
        Tasks::Post([&] { faulty.Work("posted"); });
        // The name doesn't matter; only the callback is wanted.
        World::UnloadScene("none", [&](bool) { faulty.Work("scene"); });
        const auto add = [&](const char* name) -> BoxCollider& { return Object::Create(name).Add<BoxCollider>(); };
        // Both boxes stay where objects are created, so they overlap and the first frame reports a
        // contact.
        add("one").Entered.Add(&faulty, [&](Collider*) { faulty.Work("contact"); });
        add("other");
        Button& button = Object::Create("button", &Object::Create("canvas").Add<Canvas>().GetObject())
                             .Add<Rectangle>()
                             .GetObject()
                             .Add<Button>();
        button.GetObject().GetRectangle()->SetSize({100, 100});
        button.OnClick.Add(&faulty, [&] { faulty.Work("click"); });
        // Presses and releases at the screen point of the world's origin, which the button of 100
        // by 100 covers.
        Input::Press(Canvas::WorldToScreen({}));
        Input::Release(Canvas::WorldToScreen({}));
        Step(4);
        // Pausing brings the "notice" case, and destroying the object before the last step brings
        // "destruction".
        World::SetPaused(true);
        faulty.GetObject().Destroy();
        Step();
        EXPECT_GE(CountLogged("Faulty that is wanted here is absent"), 1) << place;
        // Four steps and one while paused make five: no error cost the neighbour an update, and
        // Update also runs during a pause.
        EXPECT_EQ(neighbour.Updates, 5) << place;
    }
}

TEST_F(RuntimeTest, AnActionThatNobodyCallsForgetsWhoIsGone)
{
    Action<> action;
    const auto held = std::make_shared<int>();
    for (int scene = 0; scene < 100; ++scene)
    {
        Object& listener = Object::Create("listener");
        action.Add(&listener.Add<Faulty>(), [held] {});
        listener.Destroy();
        Step();
    }
    // Each entry holds one more reference, so keeping all would make 101. The limit leaves room
    // for clearing out entries only now and then, as new ones are added.
    EXPECT_LT(held.use_count(), 10);
}

TEST_F(RuntimeTest, AnActionMayBeReplacedMovedOrEndedByItsOwnCall)
{
    Faulty& owner = Object::Create("owner").Add<Faulty>();
    std::string calls;
    const auto note = [&](char letter) { return [&calls, letter](int) { calls += letter; }; };
    // Held by pointer so that the last case can destroy the action while it is being called.
    auto action = std::make_unique<Action<int>>();
    Action<int> other;
    // Starts from two fresh actions, puts one listener into other and two into action, and lets
    // the first of these make the change in the middle of the call. The letters then show who was
    // still called.
    const auto fill = [&](std::function<void()> change)
    {
        calls.clear();
        *action = {};
        other = {};
        other.Add(&owner, note('o'));
        action->Add(&owner,
                    [change, &calls](int)
                    {
                        calls += '1';
                        change();
                        calls += '!'; // what the lambda holds is still there
                    });
        action->Add(&owner, note('2'));
        (*action)(0);
    };
    // The new content takes over at once: '2' is no longer called, and 'o' has to wait for the
    // next call.
    fill([&] { *action = std::move(other); });
    EXPECT_EQ(calls, "1!");
    (*action)(0);
    EXPECT_EQ(calls, "1!o");
    // Moving carries the running call along, so '2' still gets its turn.
    fill([&] { other = std::move(*action); });
    EXPECT_EQ(calls, "1!2");
    // A listener that is added during a call isn't part of that call.
    fill([&] { action->Add(&owner, note('3')); });
    EXPECT_EQ(calls, "1!2");
    fill([&] { std::exchange(*action, {}); });
    EXPECT_EQ(calls, "1!");
    EXPECT_TRUE(action->IsEmpty());
    // Must stay the last case, since fill uses the action that this one destroys.
    fill([&] { action.reset(); });
    EXPECT_EQ(calls, "1!");
}

TEST_F(RuntimeTest, ATaskWhoseObjectIsGoneStillFindsItsMemoryButNothingComesToLife)
{
    Object& object = Object::Create("gone");
    object.Add<Rectangle>();
    Lingerer& lingerer = object.Add<Lingerer>();
    Lingerer& survivor = Object::Create("survivor").Add<Lingerer>();
    const Task<> task = lingerer.LookAround();
    lingerer.StartRoutine(lingerer.WaitForever());
    // The survivor runs a coroutine of the other component. It belongs to whoever started it, so
    // it goes on after the lingerer's object is gone.
    survivor.StartRoutine(lingerer.Follow());
    object.Destroy();
    Step(4);
    // First the stopped routine says farewell, then the task finds the name but no component any
    // more, then the survivor's routine ends. "never" is missing, as a routine can't be started on
    // what is gone.
    EXPECT_EQ(Lingerer::Seen, (std::vector<std::string>{"7 gone", "gone false 0", "followed 7"}));
    EXPECT_TRUE(task.HasFailed());
    // Only the survivor is left; "late" wasn't added to the world.
    EXPECT_EQ(World::CountObjects(), 1);
}

TEST_F(RuntimeTest, ARectangleThatIsRemovedLeavesAPlainObject)
{
    Object& object = Object::Create("plain");
    object.Add<Rectangle>().Destroy();
    Step();
    EXPECT_EQ(object.GetRectangle(), nullptr);
    object.SetPosition({3, 4});
    EXPECT_EQ(object.GetPosition(), (Vector2{3, 4}));
}

TEST_F(RuntimeTest, WhoLeavesADestroyedParentGoesAllTheSame)
{
    Object& parent = Object::Create("parent");
    const Ref<Object> child = &Object::Create("child", &parent);
    parent.Destroy();
    // Leaves the parent after Destroy but before the frame ends, which is too late to escape.
    child->SetParent(nullptr);
    Step();
    EXPECT_FALSE(child);
    EXPECT_EQ(World::CountObjects(), 0);
}

TEST_F(RuntimeTest, ACollidersShapeOutlivesTheBodyThatItHasLeft)
{
    Object& body = Object::Create("body");
    body.Add<Body>();
    Object& part = Object::Create("part", &body);
    part.Add<BoxCollider>();
    Object::Create("other").Add<Body>(); // so that the plane goes on
    Step();
    // Until here the box was part of the body's shape. It has to be found on its own once that
    // body is gone.
    part.SetParent(nullptr);
    body.Destroy();
    Step(2);
    EXPECT_EQ(Physics::At(part.GetPosition(), ~0u).size(), 1u);
}

TEST_F(RuntimeTest, AThousandBackgroundCallsShareAFewThreadsAndTheirErrorsArrive)
{
    std::mutex guard;
    std::set<std::thread::id> threads;
    std::vector<Task<int>> tasks;
    for (int number = 0; number < 1000; ++number)
        tasks.push_back(Tasks::RunInBackground(
            [&guard, &threads, number]
            {
                // Several threads insert into the same set, so each takes the lock first.
                const std::lock_guard lock(guard);
                threads.insert(std::this_thread::get_id());
                return number == 500 ? throw std::runtime_error("the answer is lost") : number;
            }));
    // A limit in real time, so that a task that never finishes fails the test instead of hanging
    // it.
    const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    const auto isDone = [](const Task<int>& task) { return task.IsDone(); };
    while (!std::ranges::all_of(tasks, isDone) && std::chrono::steady_clock::now() < latest)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Step();
    }
    ASSERT_TRUE(std::ranges::all_of(tasks, isDone));
    EXPECT_LE(threads.size(), 4u);
    EXPECT_FALSE(threads.contains(std::this_thread::get_id()));
    EXPECT_EQ(tasks[999].GetResult(), 999);
    // The error thrown in the background is kept in the task and comes out when the result is
    // asked for.
    EXPECT_THROW(tasks[500].GetResult(), std::runtime_error);
}

TEST_F(RuntimeTest, JsonWithEndlessBracketsIsAMistakeAndNoCrash)
{
    // Arrays, objects and a mixture of both, each opened 200000 times and never closed. A reader
    // that went one call deeper per bracket without a limit would use up the stack; here one
    // mistake is expected.
    for (const char* opening : {"[", "{\"a\":", "{\"Absent\":["})
    {
        std::string text;
        for (int depth = 0; depth < 200000; ++depth)
            text += opening;
        std::vector<int> numbers;
        Json::Problems problems;
        EXPECT_FALSE(Json::Read(text, numbers, &problems));
        EXPECT_EQ(problems.size(), 1u);
    }
}
