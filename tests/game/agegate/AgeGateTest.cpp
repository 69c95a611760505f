/*
 * Checks the age gate against a scripted age service. Tell sets what the service will answer,
 * Enable hands the gate a configuration that makes it ask, and Pass lets game time run until the
 * answer is there. The gate is reached through static calls and remembers its answer, so a test
 * that wants a new one must switch it off first.
 */
#include "WorldTest.h"

#include "game/agegate/AgeExceptions.h"
#include "game/agegate/UserAgeGateSystem.h"
#include "game/agegate/UserAgeGate_GamecoreInterface.h"
#include "services/StandIn.h"

using UserAgeGate::AgeExceptions;
using UserAgeGate::eExceptionTypes;
using Gate = UserAgeGate::UserAgeGateSystem;

class AgeGateTest : public WorldTest
{
protected:
    AgeGateTest()
    {
        Log::SetQuiet(true);
        Gate::CreateAndRun(std::make_shared<UserAgeGate_GamecoreInterface>(), true);
    }
    ~AgeGateTest() override { Log::SetQuiet(false); }

    static void Enable(int age = 18)
    {
        // Doubled braces are fmt's escape for single ones; the last pair but one takes the age, as
        // in "minAge":16.
        Gate::RefreshConfig(fmt::format(R"({{"enabled":true,"android_enabled":true,"version":1,"minAge":{}}})", age));
    }
    static void Pass(double seconds)
    {
        // Many short frames rather than one long one, so that the gate's waiting runs as in a
        // game.
        for (double passed = 0; passed < seconds; passed += 0.1)
            World::Frame(0.1);
    }
    static void Tell(std::vector<std::string> words) { StandIn::Tell("age", words); }
    template <class Ask>
    static std::optional<eExceptionTypes> GetError(const Ask& ask)
    {
        // Empty means that nothing was thrown. What ask returns is dropped, and other kinds of
        // exceptions pass through.
        try
        {
            ask();
            return {};
        }
        catch (const AgeExceptions& error)
        {
            return error._ErrorCode;
        }
    }
};

TEST_F(AgeGateTest, StaysOffUnlessItIsConfigured)
{
    EXPECT_EQ(GetError(&Gate::IsConfiguredAgeAllowed), eExceptionTypes::NOT_CONFIGURED);
    // A text that can't be read, another version or a switch for the other platform alone leaves
    // the gate off. It then counts as disabled, no longer as not configured.
    for (const char* config : {"{}", "nonsense", R"({"enabled":true,"android_enabled":true,"version":2})",
                               R"({"enabled":true,"ios_enabled":true,"version":1})"})
    {
        Gate::RefreshConfig(config);
        EXPECT_FALSE(Gate::IsEnabled()) << config;
        EXPECT_EQ(GetError(&Gate::IsConfiguredAgeAllowed), eExceptionTypes::DISABLED);
    }
    Enable(16);
    EXPECT_EQ(Gate::GetConfiguredFactoryAge(), 16);
    // No frame has passed since Enable, so the service can't have answered yet.
    EXPECT_EQ(GetError(&Gate::IsConfiguredAgeAllowed), eExceptionTypes::NO_PRECHECK);
    EXPECT_EQ(GetError([] { Gate::IsAgeAllowed(18, {}); }), eExceptionTypes::INVALID_CALLBACK);
}

TEST_F(AgeGateTest, JudgesByTheUpperEndOfTheRange)
{
    // An upper end of 15 passes for 13 but not for 14, so it isn't simply compared with the age.
    // Where the service refuses, fails or stays silent, the player is let in, even at 18.
    const std::tuple<std::vector<std::string>, int, bool> cases[] = {
        {{"answer", "upper", "15"}, 13, true},
        {{"answer", "upper", "15"}, 14, false},
        {{"answer", "upper", "12"}, 13, false},
        {{"answer", "upper", "13"}, 13, true},
        {{"answer", "upper", "16"}, 16, true},
        {{"answer", "upper", "17"}, 18, false},
        {{"answer", "upper", "18"}, 18, true},
        {{"answer", "upper", "-1"}, 12, false},
        {{"answer", "upper", "-4"}, 11, false}, // asks again the next time
        {{"answer", "status", "4"}, 18, true},
        {{"refuse", "-8"}, 18, true},
        {{"refuse", "-3"}, 18, true},
        {{"fail"}, 18, true},
        {{"silent"}, 18, true}};
    for (const auto& [told, age, isAllowed] : cases)
    {
        SCOPED_TRACE(fmt::format("{} {}", told.back(), age));
        // Switching off makes the gate forget the previous row's answer; the two calls after it
        // take back what that row told the service.
        Gate::RefreshConfig("{}");
        Tell({"ok"});
        Tell({"answer", "status", "0"});
        Tell(told);
        Enable(age);
        // Long enough for the silent row as well: by then the gate must have given up waiting.
        Pass(11);
        EXPECT_EQ(Gate::IsConfiguredAgeAllowed(), isAllowed);
    }
}

TEST_F(AgeGateTest, RemembersTheAnswerUntilItIsSwitchedOff)
{
    Tell({"answer", "upper", "15"});
    Enable();
    // Asked before the answer is there, so the result comes with the frames that follow.
    const auto isChild = Gate::IsAgeAllowed(13);
    Pass(1);
    EXPECT_TRUE(isChild.GetResult());
    Tell({"answer", "upper", "30"});
    Enable();
    // Asked without a frame in between: the remembered 15 decides against 18, though the service
    // would now say 30.
    EXPECT_FALSE(Gate::IsConfiguredAgeAllowed());
    Gate::RefreshConfig("{}");
    Enable();
    Pass(1);
    EXPECT_TRUE(Gate::IsConfiguredAgeAllowed());
}
