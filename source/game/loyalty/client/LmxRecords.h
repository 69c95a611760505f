#pragma once

#include "engine/core/Fields.h"

#include <functional>
#include <string>
#include <vector>

namespace ZQ_Lumiscape
{
// How every request of the loyalty client ends.
enum class eLmxError
{
    SUCCESS = 0,
    NOT_INITIALIZED = 1,
    BAD_CONNECTION = 2,
    BAD_PROTOCAL = 3,
    ACCOUNT_BAD_CREDENTIALS = 4,
    ACCOUNT_ERROR = 5,
    ACCOUNT_BANNED = 6,
    CONNECTION_EXPIRED = 7,
    REFRESH_TOKEN_EXPIRED = 8,
    OTP_VERIFICATION_REQUIRED = 9,
    OTP_VERIFICATION_UNSUCCESSFUL = 10,
    BAD_OTP_ENTRY = 11,
    CONSENTS_SUBMISSION_REQUIRED = 12,
    CONSENTS_SUBMISSION_UNSUCCESSFUL = 13,
    BAD_ARGUMENTS = 14,
    FUNCTIONALITY_NOT_READY = 15,
    UNKNOWN_ERROR = -1
};
NAMES(eLmxError, SUCCESS, NOT_INITIALIZED, BAD_CONNECTION, BAD_PROTOCAL, ACCOUNT_BAD_CREDENTIALS, ACCOUNT_ERROR,
      ACCOUNT_BANNED, CONNECTION_EXPIRED, REFRESH_TOKEN_EXPIRED, OTP_VERIFICATION_REQUIRED,
      OTP_VERIFICATION_UNSUCCESSFUL, BAD_OTP_ENTRY, CONSENTS_SUBMISSION_REQUIRED, CONSENTS_SUBMISSION_UNSUCCESSFUL,
      BAD_ARGUMENTS, FUNCTIONALITY_NOT_READY, UNKNOWN_ERROR)

enum class ePointsType
{
    PRAVIX = 0, // programme points
    TIER_CREDITS = 1
};
NAMES(ePointsType, PRAVIX, TIER_CREDITS)

enum class eMemberTier
{
    STAR = 0,
    LEGEND = 1,
    ICON = 2,
    X = 3,
    UNKNOWN = -1
};
NAMES(eMemberTier, STAR, LEGEND, ICON, X, UNKNOWN)

struct PointsChangeResult;

// Points to add to a member's balance, or to take from it.
struct PointsChangeRequest
{
    ePointsType Type = ePointsType::PRAVIX;
    int Amount = 0;
    int CurrentValue = -1;
    bool Completed = false;
    // The client's own: under which number it keeps the change, and for whom. 0 until it was first sent.
    int Number = 0;
    std::string AccountNumber;
    // How the service knows it, from the first attempt on.
    std::string TransactionId;
    std::string TransactionTime;

    PointsChangeRequest() = default;
    PointsChangeRequest(ePointsType type, int amount) : Type(type), Amount(amount) {}
    // To send again what failed; what succeeded is not sent any more.
    explicit PointsChangeRequest(const PointsChangeResult& result);

    int GetCurrentValue() const { return CurrentValue; }
    bool IsCompleted() const { return Completed; }
    FIELDS(Type, Amount, Number, AccountNumber, TransactionId, TransactionTime)
};

struct PointsChangeResult
{
    eLmxError ErrorCode = eLmxError::FUNCTIONALITY_NOT_READY;
    ePointsType Type = ePointsType::PRAVIX;
    int ChangeAmout = 0;
    int NewValue = 0; // the balance after the change
    int Number = 0;   // these two as in the request
    std::string AccountNumber;
};

struct SummaryData
{
    std::string accountNumber;
    std::string firstName;
    std::string lastName;
    std::string registrationDate;
    std::string tierName;
    int totalTierCredits = 0;
    int totalPravixPoints = 0;

    std::string GetLocalizedRegistrationDate() const; // empty when it is no date
    FIELDS(accountNumber, firstName, lastName, registrationDate, tierName, totalTierCredits, totalPravixPoints)
};

struct DetailData
{
};

struct NewMemberInfo
{
};

// Any of them may be empty: then nobody wants to know. They come on the main thread, some within the call that asks;
// take along a Ref rather than `this`, since screens close before answers arrive.
using BasicLmxCallback = std::function<void(eLmxError)>;
using MemberSummaryCallback = std::function<void(eLmxError, const SummaryData*)>; // data with SUCCESS only
using MemberDetailCallback = std::function<void(eLmxError, const DetailData*)>;
using MemberPointsAdjustCallback = std::function<void(std::vector<PointsChangeResult>)>;
}
