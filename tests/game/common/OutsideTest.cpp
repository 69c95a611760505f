// What reaches the game from outside it: time, links, and what it leaves behind for an absent player.

#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/startup/platform/AppsFlyerHandler.h"
#include "game/startup/platform/DeepLinkManager.h"
#include "game/startup/platform/FirebaseSdkHandler.h"
#include "game/common/time/TimeSync.h"
#include "services/CrashReporter.h"
#include "services/Device.h"
#include "services/StandIn.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace
{
// Answers the first caller with one text and hangs up.
class OneReplyServer
{
public:
    explicit OneReplyServer(std::string reply) : _socket(socket(AF_INET, SOCK_STREAM, 0))
    {
        // The port stays zero, so bind takes a free one; getsockname then reads back which it was,
        // for the address in the environment.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t length = sizeof(address);
        bind(_socket, reinterpret_cast<sockaddr*>(&address), length);
        // Listening begins before the address is made known. A caller can then connect even if the
        // thread hasn't reached accept yet.
        listen(_socket, 1);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &length);
        setenv("VELMORA_TIME_ADDRESS", fmt::format("127.0.0.1:{}", ntohs(address.sin_port)).c_str(), 1);
        _thread = std::jthread(
            [this, reply = std::move(reply)]
            {
                const int caller = accept(_socket, nullptr, nullptr);
                // Without MSG_NOSIGNAL, a caller that has already hung up would end the whole test
                // program with SIGPIPE.
                send(caller, reply.data(), reply.size(), MSG_NOSIGNAL);
                close(caller);
            });
    }
    ~OneReplyServer()
    {
        unsetenv("VELMORA_TIME_ADDRESS");
        // If nobody called, the thread still waits in accept. The shutdown wakes it, as join would
        // otherwise never return, and the socket is closed only when the thread has stopped using
        // it.
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

private:
    // The socket stands before the thread because members are set up in this order, and the thread
    // uses it.
    int _socket;
    std::jthread _thread;
};
}

class OutsideTest : public WorldTest
{
protected:
    const TimeSync& Synchronise()
    {
        const TimeSync& time = Object::Create("time").Add<TimeSync>();
        // The answer comes over a real connection from another thread, so real time must pass
        // besides the frames. The wait ends with the first matching log line, or after 300 rounds
        // of 10 milliseconds, about three seconds.
        for (int tries = 0; tries < 300 && CountLogged("Server Time") == 0; ++tries)
        {
            Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return time;
    }
};

TEST_F(OutsideTest, TheTimeServerSetsTheTimeAndTheDevicesClockChangesNothing)
{
    // The second and third fields hold the date, year first, and the time: 25-03-01 13:45:07 is 1
    // March 2025. The server must exist before Synchronise, since it is what puts its address into
    // the environment.
    const OneReplyServer server("\n60735 25-03-01 13:45:07 00 0 0 482.1 UTC(NIST) *\n");
    const TimeSync& time = Synchronise();
    EXPECT_TRUE(time.DidSyncTime());
    // The clock jumps by years after the sync, yet the synced time must stay near the answer. The
    // five seconds allow for the time that has passed since.
    Clock::SetUtc(DateTime::At(2031));
    const double apart = (time.ServerSyncedTime() - DateTime::At(2025, 3, 1, 13, 45, 7)).TotalSeconds();
    EXPECT_NEAR(apart, 0, 5);
}

TEST_F(OutsideTest, AnAnswerThatIsNoTimeLeavesTheDevicesOwn)
{
    // There is no month 13, so the answer is refused as a whole and the device's time is used.
    const OneReplyServer server("\n60735 25-13-01 13:45:07");
    const TimeSync& time = Synchronise();
    EXPECT_FALSE(time.DidSyncTime());
    EXPECT_EQ(time.ServerSyncedTime(), time.DeviceTime());
    EXPECT_EQ(CountLogged("Failed to get server time"), 1);
}

TEST(TimeSync, DevelopersWriteTimesInOneForm)
{
    // The day comes before the month. Hours have no leading zero and run from 12 to 11, so 0:05
    // becomes 12:05 AM and 18:30 becomes 6:30 PM.
    EXPECT_EQ(TimeSync::FormatTime(DateTime::At(2025, 3, 1, 0, 5)), "01/03/2025 12:05 AM");
    EXPECT_EQ(TimeSync::FormatTime(DateTime::At(2025, 12, 24, 18, 30)), "24/12/2025 6:30 PM");
    for (const char* text : {"", "24/12/2025 6:30 PM", "01/03/2025 12:05 am"})
        EXPECT_TRUE(TimeSync::IsValidTime(text)) << text;
    // In turn: a month 24, an hour 18 beside PM, a minute 60, no half of the day, and no time at
    // all.
    for (const char* text :
         {"12/24/2025 6:30 PM", "24/12/2025 18:30 PM", "24/12/2025 6:60 PM", "24/12/2025 6:30", "now"})
        EXPECT_FALSE(TimeSync::IsValidTime(text)) << text;
}

TEST_F(OutsideTest, ALinkWaitsForTheFirstListenerThatTakesIt)
{
    DeepLinkManager& links = *DeepLinkManager::Instance();
    // Nobody listens yet, so both links are kept until a listener takes them.
    Device::OpenLink("velmora://gift/5");
    Device::OpenLink("velmora://level/3");

    std::vector<std::string> gifts;
    std::vector<std::string> others;
    Object& giftShop = Object::Create("gifts");
    // Registering offers the waiting links at once. This listener takes gift/5, while level/3
    // stays for the next one.
    links.RegisterListener(&giftShop,
                           [&](const std::string& url)
                           {
                               const bool isGift = url.find("gift") != std::string::npos;
                               if (isGift)
                                   gifts.push_back(url);
                               // The return value decides: true uses up the link, false leaves it
                               // to others.
                               return isGift;
                           });
    // This one takes whatever it is offered, but it was registered later, so gift/6 still goes to
    // the gift shop.
    links.RegisterListener(&links, [&](const std::string& url) { return others.push_back(url), true; });
    Device::OpenLink("velmora://gift/6");
    EXPECT_EQ(gifts, (std::vector<std::string>{"velmora://gift/5", "velmora://gift/6"}));
    EXPECT_EQ(others, std::vector<std::string>{"velmora://level/3"});

    // A listener lasts only as long as the object it was registered with. After that, gift/7
    // passes to the one that remains.
    giftShop.Destroy();
    Step();
    Device::OpenLink("velmora://gift/7");
    EXPECT_EQ(others.back(), "velmora://gift/7");
}

TEST_F(OutsideTest, WhoInvitedThePlayerIsNotedWhereTheServiceKnowsIt)
{
    constexpr const char* Noted = "Install attributed to referrer ID: friend-7";
    AppsFlyerHandler::Initialize(); // without a handler
    Object::Create("AppsFlyerHandler").Add<AppsFlyerHandler>();
    AppsFlyerHandler::Initialize();
    Step(60);
    // An answer that can't be parsed must leave no note, and it must not keep the next Initialize
    // from reading a good one.
    StandIn::Tell("attribution", {"answer", "conversion", "no JSON"});
    AppsFlyerHandler::Initialize();
    Step(60);
    EXPECT_EQ(CountLogged(Noted), 0);
    StandIn::Tell("attribution", {"answer", "conversion", R"({"deep_link_value":"friend-7"})"});
    AppsFlyerHandler::Initialize();
    Step(60);
    EXPECT_EQ(CountLogged(Noted), 1);
}

TEST_F(OutsideTest, ErrorsAreReportedOnceTheReporterRuns)
{
    const TemporaryFolder folder;
    Preferences::Open(folder.GetPath());
    auto& reporter = Object::Create("Reporter").Add<FirebaseSdkHandler>();
    // The reporter isn't running yet, so this error is missing from the record checked below.
    FirebaseSdkHandler::LogException(std::runtime_error("early"));
    reporter.Initialize([](bool) {});
    Step(60);
    FirebaseSdkHandler::LogException(std::runtime_error("a torn page"));
    EXPECT_EQ(CrashReporter::GetRecorded(), "a torn page\n");
    reporter.OnTokenReceived("");
    EXPECT_EQ(FirebaseSdkHandler::GetMessagingToken(), "");
}
