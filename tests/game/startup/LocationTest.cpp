/*
 * Checks when the game is covered because of the player's location, and how network addresses are
 * sorted. The fixture plays the services: Configure delivers the remote rule, Answer sets what the
 * location service will say, and Pass lets time run until it arrives. Start imitates a new launch
 * in which the preferences survive and the clock has moved on. The state of the handler is then
 * read from its status and from the one dialog that shows.
 */
#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Button.h"
#include "game/startup/location/ExternalAddress.h"
#include "game/startup/location/StateReverseLookupHandler.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

class LocationTest : public WorldTest
{
protected:
    using Handler = StateReverseLookupHandler;
    using Status = Handler::Status;

    LocationTest()
    {
        // Quiet applies to the whole process, so the destructor takes it back.
        Log::SetQuiet(true);
        Start();
    }
    ~LocationTest() override
    {
        World::Clear();
        Log::SetQuiet(false);
    }

    // As when the game starts.
    void Start(TimeSpan later = {})
    {
        // Never earlier than a fixed noon, and otherwise counted from the running clock, so the
        // hours of several starts in one test add up.
        const DateTime now = std::max(Clock::GetUtcNow(), DateTime::At(2030, 5, 17, 12)) + later;
        World::Clear();
        // The folder belongs to the fixture and stays the same for each start, which is how an
        // answer is remembered.
        Preferences::Open(_folder.GetPath());
        Clock::SetUtc(now);
        Object::Create(*Template::Find("boot/location"));
    }
    static void Pass(double seconds)
    {
        // Many short frames instead of a long one, so that waits and answers take their turns in
        // order.
        for (double passed = 0; passed < seconds; passed += 0.1)
            World::Frame(0.1);
    }
    static void Configure(const std::string& config)
    {
        StandIn::Tell("config", {"answer", Handler::LOCATION_REMOTE_CONFIG_DATA_KEY, config});
        RemoteConfig::Fetch();
        // The answer needs some frames to arrive; the handler reads the configuration only after
        // that.
        Pass(0.5);
        Handler::Instance->LoadRemoteConfigData();
    }
    static void Answer(const std::string& status, const std::string& code = "none")
    {
        // Ends a silence or failure set by an earlier case before the new fields are given.
        StandIn::Tell("location", {"ok"});
        StandIn::Tell("location", {"answer", "status", status});
        StandIn::Tell("location", {"answer", "code", code});
    }
    // The one dialog that covers the game.
    static std::string GetShown()
    {
        // Names are joined, so two dialogs at once match no expected name, and none at all gives
        // an empty text.
        std::string shown;
        for (const LocationDialogController* dialog : World::All<LocationDialogController>())
            if (dialog->IsDialogShowing())
                shown += dialog->GetObject().Name;
        return shown;
    }
    static void Retry()
    {
        // Does nothing if no dialog shows. Every dialog that can show needs a button at this path.
        for (const LocationDialogController* dialog : World::All<LocationDialogController>())
            if (dialog->IsDialogShowing())
                dialog->GetObject().FindChild("Panel/Content/RetryButton")->Get<Button>()->Click();
    }

private:
    TemporaryFolder _folder;
};

TEST_F(LocationTest, CoversTheGameAsTheAnswerSays)
{
    Configure(R"({"enabled":true})");
    EXPECT_EQ(GetShown(), ""); // nothing was refused so far
    Pass(1);
    EXPECT_EQ(Handler::Instance->CurrentStatus, Status::Allowed);
    EXPECT_EQ(GetShown(), "");

    struct Case
    {
        std::string Told, Code, Shown;
    };
    const Case cases[] = {{"false", "region_restricted", "LocationRegion"},
                          {"false", "vpn_restricted", "LocationVpn"},
                          {"false", "something_else", "LocationUnknown"},
                          {"nonsense", "", "LocationUnknown"},
                          {"silent", "", "LocationUnknown"},
                          {"fail", "", "LocationUnknown"}};
    // All 36 pairs, the same case twice included, because each dialog must give way to any other.
    for (const Case& before : cases)
        for (const Case& now : cases)
        {
            SCOPED_TRACE(before.Told + before.Code + ", " + now.Told + now.Code);
            const auto tell = [](const Case& one) {
                // A lone word such as "silent" sets how the service behaves. "nonsense" has no
                // code either, but is sent as the status of a regular answer.
                one.Code.empty() && one.Told != "nonsense" ? StandIn::Tell("location", {one.Told})
                                                           : Answer(one.Told, one.Code);
            };
            tell(before);
            Handler::Instance->ForceUpdateLocation();
            EXPECT_EQ(GetShown(), "LocationChecking");
            // Long enough for a service that stays silent to be given up on.
            Pass(11);
            EXPECT_EQ(GetShown(), before.Shown);
            tell(now);
            Retry();
            EXPECT_EQ(GetShown(), "LocationChecking");
            Pass(11);
            EXPECT_EQ(GetShown(), now.Shown);
            EXPECT_FALSE(Handler::Instance->LocationAllowed());
        }
    // The last pair left the game covered, so this also shows that a refusal can be lifted.
    Answer("true");
    Retry();
    Pass(1);
    EXPECT_EQ(GetShown(), "");
    EXPECT_TRUE(Handler::Instance->LocationAllowed());
}

TEST_F(LocationTest, RemembersTheAnswerForTwoDays)
{
    Answer("false", "vpn_restricted");
    Configure(R"({"enabled":true})");
    Pass(1);
    Start(TimeSpan::FromHours(10));
    Configure(R"({"enabled":true})");
    // The refusal from the last launch is remembered, so the game is covered while the question is
    // asked again.
    EXPECT_EQ(GetShown(), "LocationChecking");
    Pass(1);
    EXPECT_EQ(GetShown(), "");

    Start(TimeSpan::FromHours(10));
    Configure(R"({"enabled":true,"query_on_start":false})");
    // The last answer is ten hours old and still counts, so nothing is asked. The next start makes
    // it 49 hours, past the two days, and the handler asks although query_on_start is off.
    EXPECT_EQ(Handler::Instance->CurrentStatus, Status::Initial);
    Start(TimeSpan::FromHours(39));
    Configure(R"({"enabled":true,"query_on_start":false})");
    EXPECT_EQ(Handler::Instance->CurrentStatus, Status::Testing);

    // Also when it came while the clock was a year ahead.
    Pass(1);
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(365));
    Handler::Instance->ForceUpdateLocation();
    Pass(1);
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromDays(-365));
    // The hours add up to 0, 47 and 49 since the clock was set back, so only the third start asks
    // again.
    for (const int hours : {0, 47, 2})
    {
        Start(TimeSpan::FromHours(hours));
        Configure(R"({"enabled":true,"query_on_start":false})");
        EXPECT_EQ(Handler::Instance->CurrentStatus, hours == 2 ? Status::Testing : Status::Initial) << hours;
    }
}

TEST_F(LocationTest, LetsGoOfTheGameWhenTheRuleIsSwitchedOff)
{
    Answer("false", "region_restricted");
    Configure(R"({"enabled":true})");
    // The refusal arrives after the rule is gone and must not cover the game.
    Configure("{}"); // while the answer is on its way
    Pass(5);
    EXPECT_EQ(GetShown(), "");
    EXPECT_TRUE(Handler::Instance->LocationAllowed());
}

TEST(ExternalAddress, IsNoneOfANetworkAtHome)
{
    // Text that is no complete address counts as not external, just like private, local and
    // reserved ranges. An IPv4 address wrapped in IPv6 is judged by the address inside.
    for (const char* inner : {"",
                              "nonsense",
                              "1.2.3",
                              "0.1.2.3",
                              "10.1.2.3",
                              "127.0.0.1",
                              "169.254.1.1",
                              "172.16.0.1",
                              "172.31.0.1",
                              "192.168.1.1",
                              "100.64.0.1",
                              "198.18.0.1",
                              "198.51.100.7",
                              "192.0.2.5",
                              "203.0.113.9",
                              "fe80::1",
                              "fc00::1",
                              "fd12::1",
                              "::1",
                              "::",
                              "::ffff:10.1.2.3"})
        EXPECT_FALSE(ExternalAddress::IsExternalIPAddress(inner)) << inner;
    // The first two lie just past the end of a private and a shared range, so a range taken too
    // wide fails here.
    for (const char* outer : {"172.32.0.1", "100.128.0.1", "11.22.33.44", "2001:db8::1", "::ffff:11.22.33.44"})
        EXPECT_TRUE(ExternalAddress::IsExternalIPAddress(outer)) << outer;
}
