/*
 * Asks the service about the member and sends his changes of points. Both questions run through
 * Ask, which waits longer after failures and hands over to a reconnect when the token is refused.
 * PointsAdjustmentProcess stores its changes in KeptPoints before it sends them one by one through
 * LoyaltyBucketAdjustmentRequest, which confirms those that the service accepts. The numbers in
 * onTheirWay are shared by all lists, so that two of them don't send the same change at once.
 */
#include "MemberInfo.h"

#include "KeptPoints.h"
#include "LMX.h"
#include "WebRequest.h"

#include "engine/world/Phases.h"
#include "game/common/utilities/Utilities.h"

#include <cmath>
#include <set>

namespace ZQ_Lumiscape
{
namespace
{
struct LoyaltyAdjustmetData
{
    std::string memberId;
    std::string adjustmentBucket;
    std::string adjustmentType = " Lumiscape";
    std::string adjustmentLocation = "LM400";
    std::string adjustmentTransId;
    std::string adjustmentDateTime;
    std::string adjustmentDescription = "Lumiscape Reward";
    std::string adjustmentAmount;
    std::string adjustmentTransType;
    std::string adjustmentTerminal = "ZQTLMX001";
    FIELDS(memberId, adjustmentBucket, adjustmentType, adjustmentLocation, adjustmentTransId, adjustmentDateTime,
           adjustmentDescription, adjustmentAmount, adjustmentTransType, adjustmentTerminal)
};
struct PointsWebResult
{
    // Optional, to tell a missing balance from one of 0.
    std::optional<float> updatedBucketBalance;
    FIELDS(updatedBucketBalance)
};

std::optional<int> ReadBalance(WebResult& answer)
{
    const std::optional<float> balance = answer.Read<PointsWebResult>().updatedBucketBalance;
    // A float beyond the range of int has no defined conversion. INT_MAX itself rounds up to
    // 2147483648 as a float, so equality is turned away too.
    if (!balance || std::abs(*balance) >= static_cast<float>(INT_MAX))
        return {};
    // Rounds down, also below zero: 12.9 gives 12, and -0.5 gives -1.
    return static_cast<int>(std::floor(*balance));
}

std::set<int> onTheirWay; // by number

AT_START(Phases::AddReset([] { onTheirWay.clear(); }));

// The numbers that one list sends, for as long as it does.
class Sending
{
public:
    Sending() = default;
    // A copy would release the same numbers when it ends, while the original still sends them.
    Sending(const Sending&) = delete;
    Sending& operator=(const Sending&) = delete;
    // Also releases what is left when the routine ends before its list is through.
    ~Sending()
    {
        for (const int number : _numbers)
            onTheirWay.erase(number);
    }
    void Begin(int number)
    {
        // A number that another list holds isn't taken into _numbers, so this list can't release
        // it by mistake.
        if (onTheirWay.insert(number).second)
            _numbers.insert(number);
    }
    void End(int number)
    {
        if (_numbers.erase(number) > 0)
            onTheirWay.erase(number);
    }
    bool IsElsewhere(int number) const { return onTheirWay.contains(number) && !_numbers.contains(number); }

private:
    std::set<int> _numbers;
};

// Signed in, or just being signed in again.
bool IsMemberIn(const SharedContext& context)
{
    return LMX::IsCurrent(context) && (context->IsLoggedIn() || context->Reconnecting);
}

// One kind of question about a member.
template <class Data>
struct Question
{
    using Callback = std::function<void(eLmxError, const Data*)>;
    const char* Path;
    int ConnectionContext::*AttemptCount;
    void (*Retry)(eLmxError, Callback);
};

template <class Data>
Data ReadData(WebResult& result)
{
    // A type without fields has nothing to read, so the body of the answer is ignored.
    if constexpr (std::is_empty_v<Data>)
        return {};
    else
        return result.Read<Data>();
}

template <class Data>
Routine Ask(Question<Data> question, SharedContext context, typename Question<Data>::Callback callback)
{
    constexpr int Longest = std::size(MemberInfo::RETRY_COOLDOWNS) - 1;
    int& attempts = (*context).*question.AttemptCount;
    // The count picks the pause: after two requests without a good answer it is entry 2, and past
    // the end of the table the last entry holds.
    const int pause = MemberInfo::RETRY_COOLDOWNS[std::clamp(attempts, 0, Longest)];
    if (pause > 0)
        co_await Seconds{double(pause)};
    WebResult result;
    // The member may have signed out during the pause. Then nothing is sent, and the error below
    // is ACCOUNT_ERROR.
    if (IsMemberIn(context))
    {
        ++attempts;
        result = co_await WebRequest::Ask(context, "GET",
                                          "account/" + HttpClient::Escape(context->UserAccountNumber) + question.Path);
    }
    // What comes after a sign-out tells of a member who isn't here any more.
    const bool isIn = IsMemberIn(context);
    // Retry is null for a question that already follows a reconnect, so a second refusal is
    // reported instead of going round again. Otherwise Retry takes over the callback, and this
    // routine ends without calling it.
    if (isIn && result.IsUnauthorized() && question.Retry)
    {
        LMX::Reconnect([question, callback](eLmxError error) { question.Retry(error, callback); });
        co_return;
    }
    const Data data = ReadData<Data>(result);
    if (isIn && result.IsGood())
        attempts = 0;
    const eLmxError error = isIn ? result.ToError() : eLmxError::ACCOUNT_ERROR;
    // The data lives in this routine, so the pointer holds only during the call; a callback that
    // needs it longer has to copy it.
    if (callback)
        callback(error, error == eLmxError::SUCCESS ? &data : nullptr);
}

LoyaltyAdjustmetData Describe(const PointsChangeResult& change, const std::string& accountNumber)
{
    LoyaltyAdjustmetData data;
    data.memberId = accountNumber;
    data.adjustmentBucket = change.Type == ePointsType::TIER_CREDITS ? "Tier Points" : "Pravix Points";
    // The direction goes into the type and the amount stays positive: -250 is sent as 250 with DB.
    // The wider type is there because the smallest int has no positive counterpart in an int.
    data.adjustmentAmount = std::to_string(std::abs(std::int64_t(change.ChangeAmout)));
    data.adjustmentTransType = change.ChangeAmout > 0 ? "CR" : "DB";
    // For a kept change this stores the id before the request goes out, and a second attempt gets
    // the same one.
    const KeptPoints::Transaction transaction = KeptPoints::GetTransaction(change.Number);
    data.adjustmentTransId = transaction.Id;
    data.adjustmentDateTime = transaction.Time;
    return data;
}
}

Routine MemberInfo::GetAccountSummary(SharedContext context, MemberSummaryCallback callback, bool mayReconnect)
{
    return Ask<SummaryData>({"/summary", &ConnectionContext::MemberSummaryAttemptCount,
                             mayReconnect ? &LMX::RetryMemberSummaryAfterRefreshToken : nullptr},
                            context, callback);
}

Routine MemberInfo::GetAccountDetails(SharedContext context, MemberDetailCallback callback, bool mayReconnect)
{
    return Ask<DetailData>({"/detail", &ConnectionContext::MemberDetailsAttemptCount,
                            mayReconnect ? &LMX::RetryMemberDetailsAfterRefreshToken : nullptr},
                           context, callback);
}

bool MemberInfo::IsOnItsWay(int number)
{
    return onTheirWay.contains(number);
}

Routine MemberInfo::PointsAdjustmentProcess(SharedContext context, std::vector<PointsChangeRequest> ChangeList,
                                            MemberPointsAdjustCallback callback)
{
    Sending sending;
    // The changes can't be stored under a member before his number is known. The wait also ends
    // when the reconnect is over without one; they then stay unnumbered and unsaved.
    const Until isKnown{[context] { return !context->UserAccountNumber.empty() || !context->Reconnecting; }};
    if (!ChangeList.empty() && !isKnown.Holds())
        co_await isKnown;
    // The whole list is stored before the first request, so a game that ends halfway still has the
    // rest to send. Claiming the numbers now keeps GetKeptChanges from handing them out meanwhile.
    for (PointsChangeRequest& change : ChangeList)
        if (!change.Completed && change.Amount != 0 && !context->UserAccountNumber.empty())
        {
            KeptPoints::Add(change, context->UserAccountNumber);
            sending.Begin(change.Number);
        }

    std::vector<PointsChangeResult> results;
    for (const PointsChangeRequest& change : ChangeList)
    {
        co_await NextFrame{};
        // The present value goes in as NewValue and stays there if no balance comes back.
        const auto result = std::make_shared<PointsChangeResult>(
            PointsChangeResult{eLmxError::FUNCTIONALITY_NOT_READY, change.Type, change.Amount, change.CurrentValue,
                               change.Number, change.AccountNumber});
        // Another list may be sending this change. Once it lets go, the check below finds the
        // change gone from KeptPoints if it was confirmed, or still there to be sent.
        while (sending.IsElsewhere(change.Number))
            co_await NextFrame{};
        if (change.Completed || change.Amount == 0 || (change.Number != 0 && !KeptPoints::Has(change.Number)))
            result->ErrorCode = eLmxError::SUCCESS; // nothing to do, or done by now
        else
        {
            // Needed again for a number that another list held when this one first tried to claim
            // it.
            sending.Begin(change.Number);
            co_await LoyaltyBucketAdjustmentRequest(context, result);
            // Released right away, so a list that waits for this change needn't wait for the rest.
            sending.End(change.Number);
        }
        results.push_back(*result);
    }
    if (callback)
        callback(results);
}

Routine MemberInfo::LoyaltyBucketAdjustmentRequest(SharedContext context, std::shared_ptr<PointsChangeResult> result)
{
    constexpr int MostAttempts = 2;
    for (int attempt = 1; attempt <= MostAttempts; ++attempt)
    {
        // A request sent during a reconnect would still carry the old token.
        while (context->Reconnecting)
            co_await NextFrame{};
        // Set before the check, so that leaving here reports it. A change of another account is
        // never sent with this member's login; if it is kept, it waits in the store.
        result->ErrorCode = eLmxError::ACCOUNT_ERROR;
        if (!IsMemberIn(context) || result->AccountNumber != context->UserAccountNumber)
            co_return;
        const std::string body = Json::Write(Describe(*result, result->AccountNumber));
        WebResult answer = co_await WebRequest::Ask(context, "POST", "loyalty-bucket-adjustment", body);
        result->ErrorCode = answer.ToError();
        if (answer.IsGood())
        {
            KeptPoints::Confirm(result->Number); // also by an answer that can't be read
            result->NewValue = ReadBalance(answer).value_or(result->NewValue);
        }
        // Only a refused token earns the second attempt. Other failures end here, and a kept
        // change stays for a later list.
        if (!answer.IsUnauthorized() || attempt == MostAttempts || !LMX::IsCurrent(context))
            co_return;

        TaskSource<eLmxError> reconnected;
        LMX::Reconnect([reconnected](eLmxError error) mutable { reconnected.Finish(error); });
        // A failed reconnect leaves its own error as the result of the change.
        result->ErrorCode = co_await reconnected.GetTask();
        if (result->ErrorCode != eLmxError::SUCCESS)
            co_return;
    }
}

eMemberTier MemberInfo::GetTierFromName(std::string name)
{
    // The names of the tiers are in capitals, so "Legend" has to become LEGEND to match. A name
    // that isn't among them gives UNKNOWN.
    return ValueOf<eMemberTier>(::Utilities::ToUpper(std::move(name))).value_or(eMemberTier::UNKNOWN);
}
}
