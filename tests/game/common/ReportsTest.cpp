/*
 * Sends reports through one AnalyticsManager and checks what each service makes of them. The
 * fixture puts the four platforms on the hub's object, and whatever they send ends up in the list
 * of EventService, where the tests look for pieces of text. Level starts are checked for their
 * wording and for a service that throws, store visits for the age of the first launch.
 */
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/startup/platform/AppsFlyerAnalyticsPlatform.h"
#include "game/startup/platform/FacebookAnalyticsPlatform.h"
#include "game/startup/platform/PravixAnalyticsPlatform.h"
#include "game/startup/platform/Velmora_FirebaseAnalyticsPlatform.h"
#include "services/EventService.h"
#include "services/Facebook.h"

namespace
{
// Throws on each level start, to show that the hub carries on past a failing service.
class BrokenPlatform : public Common::AnalyticsPlatform
{
public:
    void SendLevelStart(Common::Words, int, int) override { throw std::runtime_error("broken"); }
};
}

REGISTER_COMPONENT(BrokenPlatform)

namespace
{
class ReportsTest : public WorldTest
{
protected:
    Common::AnalyticsManager& Hub;

    ReportsTest() : Hub(Object::Create("Hub").Add<Common::AnalyticsManager>())
    {
        // Stored values are cleared before the platforms are added, so that nothing kept by an
        // earlier test shapes the reports.
        Preferences::DeleteAll();
        Hub.GetObject().Add<AppsFlyerAnalyticsPlatform>();
        Hub.GetObject().Add<FacebookAnalyticsPlatform>();
        Hub.GetObject().Add<PravixAnalyticsPlatform>();
        Hub.GetObject().Add<Common::Velmora_FirebaseAnalyticsPlatform>();
        Step();
    }
    static bool WasSent(const std::string& text)
    {
        // The search covers everything sent so far, not just the last report, so the text looked
        // for must fit only the report meant.
        return std::ranges::any_of(EventService::GetSent(),
                                   [&](const std::string& report) { return report.find(text) != std::string::npos; });
    }
};
}

TEST_F(ReportsTest, EachServiceHearsOfALevelInItsOwnWords)
{
    Hub.SendLevelStart("Match3", 12, 3);
    // Four platforms are attached, but Facebook's sends nothing before the service has started,
    // which leaves three.
    EXPECT_EQ(EventService::GetSent().size(), 3u) << "Facebook has not started";
    EXPECT_TRUE(WasSent(R"("af_level":"12","af_description":"BEGIN","af_game_id":"Match3")"));
    EXPECT_TRUE(WasSent(R"(analytics level_start {"game_mode":"Match3","level_index":12,"win_streak":3})"));
    EXPECT_TRUE(WasSent(R"(firebase level_start {"game_mode":"Match3","level_number":12,"level_index":12})"));
    Facebook::Start();
    // Starting takes some frames, and only a report sent after them reaches Facebook.
    Step(30);
    Hub.SendLevelStart("Match3", 12, 3);
    EXPECT_TRUE(WasSent(R"(facebook level_start {"fb_level":12)"));
}

TEST_F(ReportsTest, AServiceThatFailsKeepsNothingFromTheNext)
{
    Hub.GetObject().Add<BrokenPlatform>();
    Step();
    // This platform joins after the broken one. Its report shows that the exception didn't end the
    // round: one comes from the hub's own platform and one from here, which makes two.
    Object::Create("Next").Add<AppsFlyerAnalyticsPlatform>();
    Step();
    Hub.SendLevelStart("Match3", 12, 3);
    EXPECT_EQ(std::ranges::count_if(EventService::GetSent(), [](const std::string& report)
                                    { return report.find("af_level_event") != std::string::npos; }),
              2);
    EXPECT_EQ(CountLogged("one of the analytics services"), 1);
}

TEST_F(ReportsTest, KnowsNewcomersAtTheStore)
{
    // A launch 3 hours ago is within a day and one 30 hours ago is not. A date that can't be read
    // counts as not new.
    const std::tuple<std::string, bool> cases[] = {{(Clock::GetUtcNow() - TimeSpan::FromHours(3)).ToText(), true},
                                                   {(Clock::GetUtcNow() - TimeSpan::FromHours(30)).ToText(), false},
                                                   {"some day in May", false},
                                                   {"", false}};
    AppsFlyerAnalyticsPlatform& platform = *Hub.Get<AppsFlyerAnalyticsPlatform>();
    for (const auto& [launch, isNew] : cases)
    {
        Preferences::SetText("FIRST_LAUNCH_DATE", launch);
        platform.SendFirstIapStoreVisit("menu");
        // The visit just made is the last report in the list, so each case looks at its own.
        const std::string& report = EventService::GetSent().back();
        EXPECT_EQ(report.find("within_24_hours") != std::string::npos, isNew) << launch;
    }
}
