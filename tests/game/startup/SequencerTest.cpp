/*
 * Runs an initialization sequencer over short lists of modules and checks the order in which they
 * start and what is logged when they cannot go on. Each module writes its name into one shared
 * list as it starts, waits a frame, then returns its result or throws. Start has to come first in
 * a test, because Sequencer is null until then.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "game/startup/InitializationSequencer.h"

using Common::InitializationModule;
using Common::InitializationSequencer;

namespace
{
std::vector<std::string> started; // in their order

class NotingModule : public InitializationModule
{
public:
    Result Outcome = Result::Initialized;
    bool Throws = false;

    Task<Result> InitializeInternal() override
    {
        started.push_back(Name());
        // The name is noted before this wait, so a module that throws afterwards still appears in
        // the list.
        co_await NextFrame{};
        if (Throws)
            throw std::runtime_error("no wind");
        co_return Outcome;
    }

private:
    FIELDS_OF(InitializationModule, Outcome, Throws)
};

class SequencerTest : public WorldTest
{
protected:
    InitializationSequencer* Sequencer = nullptr;

    SequencerTest() { started.clear(); }

    // Modules with their fields, in the list's order.
    void Start(const std::vector<std::pair<std::string, std::string>>& modules)
    {
        Object& root = Object::Create("Start");
        // Kept inactive while the list is filled, so that activating the root below meets the
        // complete set of modules.
        root.SetActive(false);
        Sequencer = &root.Add<InitializationSequencer>();
        // The field is found by its name and the cast is unchecked, so both must follow the
        // declaration of _moduleList.
        auto& list = *static_cast<std::vector<Ref<InitializationModule>>*>(
            FieldsOf<InitializationSequencer>().Find("_moduleList")->In(Sequencer));
        for (const auto& [name, fields] : modules)
        {
            auto& module = Object::Create(name, &root).Add<NotingModule>();
            EXPECT_TRUE(Json::Read(fields, module));
            list.emplace_back(&module);
        }
        root.SetActive(true);
        Step(12);
    }
};
}
REGISTER_COMPONENT(NotingModule)

TEST_F(SequencerTest, ModulesWaitForThoseTheyDependOn)
{
    // Listed in the reverse of the order they need: going by the list alone would give C, B, A.
    Start({{"C", R"({ "_dependencies": ["A", "B"] })"},
           {"B", R"({ "_dependencies": ["A"], "_rerunable": true })"},
           {"A", "{}"}});
    EXPECT_EQ(started, (std::vector<std::string>{"A", "B", "C"}));
    Sequencer->ReInitializeAll();
    Step(12);
    // Only B is marked rerunable, so the second run adds B alone.
    EXPECT_EQ(started, (std::vector<std::string>{"A", "B", "C", "B"}));
    Sequencer->InitializeAll(); // there is nothing left to do, and nothing wrong with that
    Step(12);
    EXPECT_EQ(CountLogged("Stuck"), 0);
}

TEST_F(SequencerTest, WhatCannotGoOnIsReported)
{
    // Each waits for the other, so neither may start.
    Start({{"Hen", R"({ "_dependencies": ["Egg"] })"}, {"Egg", R"({ "_dependencies": ["Hen"] })"}});
    EXPECT_TRUE(started.empty());
    EXPECT_EQ(CountLogged("Stuck with no in progress tasks, remaining modules: Hen, Egg"), 1);
}

TEST_F(SequencerTest, AFailureStopsTheRestAndSaysWhy)
{
    Start({{"Sail", R"({ "Throws": true })"}, {"Voyage", R"({ "_dependencies": ["Sail"] })"}});
    EXPECT_EQ(started, std::vector<std::string>{"Sail"});
    EXPECT_EQ(CountLogged("Loading module Sail failed with result Error: no wind.."), 1);
}
