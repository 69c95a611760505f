/*
 * Follows point changes and summary requests from the call on LMX to the balance that the service
 * reports. A change stays kept for its member until it is confirmed, and sending it again must not
 * credit it twice. The tests disturb the service with Tell, restart the game or switch members,
 * then compare GetBalance with GetKeptChanges. SpeaksAsThePartnerExpects puts a TestServer in the
 * service's place to read the HTTP request itself.
 */
#include "LoyaltyTest.h"

#include "game/loyalty/client/MemberInfo.h"
#include "services/TestServer.h"

#include <nlohmann/json.hpp>

class LoyaltyPointsTest : public LoyaltyTest
{
protected:
    // Answers {-1, -1} when no summary arrives, so that a failed request can't pass for a balance
    // of {0, 0}.
    static std::pair<int, int> GetBalance()
    {
        const auto summary = GetSummary();
        return summary ? std::pair(summary->totalPravixPoints, summary->totalTierCredits) : std::pair(-1, -1);
    }
};

TEST_F(LoyaltyPointsTest, CreditsPointsAndTierCredits)
{
    Join();
    // The results come in the order of the changes, one for each, the change of zero included.
    const Results results = Adjust({{Points::PRAVIX, 500}, {Points::TIER_CREDITS, 70}, {Points::PRAVIX, 0}});
    ASSERT_EQ(results.size(), 3u);
    for (const auto& result : results)
        EXPECT_EQ(result.ErrorCode, Error::SUCCESS);
    EXPECT_EQ(results[0].NewValue, 500);
    EXPECT_EQ(results[1].NewValue, 70);
    // A deduction takes the same way as a credit: 500 - 20 leaves 480, and the 70 tier credits are
    // untouched.
    EXPECT_EQ(Adjust({{Points::PRAVIX, -20}})[0].NewValue, 480);
    EXPECT_EQ(GetBalance(), std::pair(480, 70));
    // Four changes have been asked for, three at first and then the deduction, and each took a
    // number, even the one of zero.
    EXPECT_EQ(Preferences::GetInteger("LUMISCAPE_TRANSACTION_ID"), 4);
    EXPECT_TRUE(LMX::GetKeptChanges().empty());
    // An empty list is accepted and still answered, with no results in it.
    EXPECT_TRUE(Adjust({}).empty());
}

TEST_F(LoyaltyPointsTest, KeepsAChangeForItsMemberUntilItIsConfirmed)
{
    Join();
    Tell("loyalty-bucket-adjustment", "fail");
    const Results failed = Adjust({{Points::PRAVIX, 100}, {Points::TIER_CREDITS, 30}});
    EXPECT_EQ(failed[0].ErrorCode, Error::BAD_CONNECTION);

    // Killed while another is on its way, and somebody else signs in.
    LMX::AdjustMemberPoints({{Points::PRAVIX, 5}}, {});
    Start();
    LMX::Disconnect();
    Join("bea@example.com");
    // Ann's changes are kept under her own number, so Bea neither sees them nor gets their points.
    EXPECT_TRUE(LMX::GetKeptChanges().empty());
    EXPECT_EQ(GetBalance(), std::pair(0, 0));

    EXPECT_EQ(Connect(), Error::OTP_VERIFICATION_REQUIRED);
    EXPECT_EQ(Submit(ReadMail()), Error::SUCCESS);
    const auto kept = LMX::GetKeptChanges();
    // These are the 100 and 30 that failed and the 5 that Start cut off, in the order they were
    // asked for. Sent together they make 105 points and 30 tier credits.
    ASSERT_EQ(kept.size(), 3u);
    EXPECT_EQ(kept[1].Type, Points::TIER_CREDITS);
    Adjust(kept);
    EXPECT_EQ(GetBalance(), std::pair(105, 30));

    // Confirmed ones are not sent again, whoever still remembers them.
    EXPECT_EQ(Adjust(kept)[0].ErrorCode, Error::SUCCESS);
    EXPECT_EQ(GetBalance(), std::pair(105, 30));
    EXPECT_TRUE(LMX::GetKeptChanges().empty());
}

TEST_F(LoyaltyPointsTest, ARetryWhileTheFirstOneRunsCreditsOnce)
{
    Join();
    Tell("loyalty-bucket-adjustment", "fail");
    Adjust({{Points::PRAVIX, 100}});
    Tell("loyalty-bucket-adjustment", "ok");
    const auto kept = LMX::GetKeptChanges();
    // Not waited for, so the same change is asked for again while this request still runs. Both
    // callers may count on success, but the balance must show 100 and not 200.
    LMX::AdjustMemberPoints(kept, {});
    EXPECT_TRUE(LMX::GetKeptChanges().empty()); // on its way
    EXPECT_EQ(Adjust(kept)[0].ErrorCode, Error::SUCCESS);
    EXPECT_EQ(GetBalance(), std::pair(100, 0));
}

TEST_F(LoyaltyPointsTest, SignsInAgainWhenTheServiceForgotTheMember)
{
    Join();
    // The access token runs out: summary and points notice at the same time and share one new sign-in.
    Clock::SetUtc(Clock::GetUtcNow() + TimeSpan::FromHours(2));
    std::vector<Error> summaries;
    // No frame passes between these requests and the adjustment below, so that all three meet the
    // expired token together.
    for (int asked = 0; asked < 2; ++asked)
        LMX::GetMemberSummary([&](Error error, const auto*) { summaries.push_back(error); });
    EXPECT_EQ(Adjust({{Points::PRAVIX, 100}})[0].ErrorCode, Error::SUCCESS);
    Pass(5);
    EXPECT_EQ(summaries, std::vector(2, Error::SUCCESS));
    EXPECT_EQ(GetBalance(), std::pair(100, 0));

    // A service that never knows him is asked twice, not for ever.
    Tell("loyalty-bucket-adjustment", "401");
    Tell("summary", "401");
    EXPECT_EQ(Adjust({{Points::PRAVIX, 1}})[0].ErrorCode, Error::BAD_PROTOCAL);
    Error error{};
    EXPECT_FALSE(GetSummary(&error));
    EXPECT_EQ(error, Error::BAD_PROTOCAL);
}

TEST_F(LoyaltyPointsTest, AsksForTheSummaryOnlyWhileSomebodyIsIn)
{
    Error error{};
    EXPECT_FALSE(GetSummary(&error));
    EXPECT_EQ(error, Error::ACCOUNT_ERROR);
    Join();
    Tell("summary", "fail");
    std::vector<int> waits;
    for (int attempt = 0; attempt < 5; ++attempt)
    {
        const double start = Clock::GetTime();
        GetSummary(&error);
        EXPECT_EQ(error, Error::BAD_CONNECTION);
        waits.push_back(static_cast<int>(Clock::GetTime() - start));
    }
    // Each wait is measured from its own request. The first failure comes at once, and the
    // following ones take longer the more failures went before. The cast cuts off fractions, so
    // 5.1 seconds count as 5.
    EXPECT_EQ(waits, (std::vector{0, 1, 5, 10, 20}));

    // The answer comes after he has left.
    Tell("summary", "ok");
    std::vector<Error> late;
    LMX::GetMemberSummary(
        [&](Error how, const auto* data)
        {
            EXPECT_FALSE(data);
            late.push_back(how);
        });
    LMX::Disconnect();
    // Leaves time for a delayed answer too; a second call would make the list longer than the one
    // error expected.
    Pass(40);
    EXPECT_EQ(late, std::vector{Error::ACCOUNT_ERROR});
}

TEST_F(LoyaltyPointsTest, SpeaksAsThePartnerExpects)
{
    std::string balance = R"({"updatedBucketBalance":500.9})";
    // The reply reads balance by reference, so changing the string further down changes what the
    // server answers from then on.
    TestServer server([&](const TestServer::Request&) { return TestServer::Reply{200, balance}; });
    setenv("VELMORA_LOYALTY_APIADDRESS", server.GetAddress().c_str(), 1);
    const auto context = LMX::CurrentLmxInstance->CurrentContext;
    // Nobody signs up in this test, so the login is written into the context by hand. The slash in
    // the number shows that it reaches the request body unchanged.
    context->ID_Token = "in";
    context->AccessToken = "access";
    context->UserAccountNumber = "12/3";
    // The answer travels through a real socket, so real time has to pass along with the frames.
    // 600 frames of 16 ms give it about 9.6 seconds; after that a default result is returned,
    // which fails the expectations on the value.
    const auto credit = [](int amount)
    {
        Results results;
        LMX::AdjustMemberPoints({{Points::PRAVIX, amount}}, [&](Results all) { results = std::move(all); });
        for (int frame = 0; frame < 600 && results.empty(); ++frame)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
            Step();
        }
        return results.empty() ? ZQ_Lumiscape::PointsChangeResult{} : results[0];
    };
    // The fraction of 500.9 is cut off, not rounded up to 501.
    EXPECT_EQ(credit(500).NewValue, 500);
    // Taken before the loop below sends more, so just the first credit's request is in it.
    const auto requests = server.TakeRequests();
    // Each of these comes with status 200, so the change counts as confirmed even though no
    // balance can be read: plain text, nothing at all, and a number far beyond the range of an
    // int. Keeping such a change would mean sending it again.
    for (const char* unreadable : {"thank you", "", R"({"updatedBucketBalance":1e99})"})
    {
        balance = unreadable;
        EXPECT_EQ(credit(1).ErrorCode, Error::SUCCESS) << "the points are his all the same";
    }
    EXPECT_TRUE(LMX::GetKeptChanges().empty());
    unsetenv("VELMORA_LOYALTY_APIADDRESS");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].Line, "POST /lumiscape/v2/loyalty-bucket-adjustment");
    EXPECT_EQ(requests[0].GetHeader("authorization"), "Bearer access");
    // This is the id that Start handed to LMX::Initialize.
    EXPECT_EQ(requests[0].GetHeader("x-device-id"), "the-player");
    EXPECT_EQ(requests[0].GetHeader("x-session-id"), "");
    auto body = nlohmann::json::parse(requests[0].Body);
    // The clock moves on while frames pass, so only the date is compared. The field is then
    // removed to let the rest be compared as a whole.
    EXPECT_TRUE(std::string(body["adjustmentDateTime"]).starts_with("2030-05-17T"));
    body.erase("adjustmentDateTime");
    EXPECT_EQ(body, nlohmann::json::parse(R"({"memberId":"12/3","adjustmentBucket":"Pravix Points",
        "adjustmentType":" Lumiscape","adjustmentLocation":"LM400","adjustmentTransId":"1",
        "adjustmentDescription":"Lumiscape Reward","adjustmentAmount":"500","adjustmentTransType":"CR",
        "adjustmentTerminal":"ZQTLMX001"})"));
}

TEST(MemberTier, IsFoundInSmallLettersToo)
{
    using ZQ_Lumiscape::eMemberTier;
    EXPECT_EQ(ZQ_Lumiscape::MemberInfo::GetTierFromName("Legend"), eMemberTier::LEGEND);
    // A name in small letters finds its tier as well, and one that matches none gets UNKNOWN, the
    // same as the word "unknown" itself.
    EXPECT_EQ(ZQ_Lumiscape::MemberInfo::GetTierFromName("x"), eMemberTier::X);
    EXPECT_EQ(ZQ_Lumiscape::MemberInfo::GetTierFromName("unknown"), eMemberTier::UNKNOWN);
    EXPECT_EQ(ZQ_Lumiscape::MemberInfo::GetTierFromName("gold"), eMemberTier::UNKNOWN);
}
