/*
 * Signs up a new member and has a code mailed to him. TryToCreateAccount starts a fresh login and
 * reports one outcome; Create does the steps in order: guest token, consent documents, sign-up
 * request, mail request. LoginCount is compared after the awaits, so an attempt that a later
 * sign-in or sign-out has overtaken stops writing to the context.
 */
#include "AccountCreation.h"

#include "Auth.h"
#include "LMX.h"
#include "WebRequest.h"

#include <sstream>

namespace ZQ_Lumiscape
{
namespace
{
// "1990-05-17" is "05/1990" when signing in.
std::string MonthOf(const std::string& birthday)
{
    // Splits into "1990", "05" and "17", then joins the second part and the first; with fewer than
    // two parts the result is empty.
    std::vector<std::string> parts;
    std::istringstream text(birthday);
    for (std::string part; std::getline(text, part, '-');)
        if (!part.empty())
            parts.push_back(part);
    return parts.size() < 2 ? "" : parts[1] + "/" + parts[0];
}
}

Routine AccountCreation::TryToCreateAccount(Ref<Object> owner, SharedContext context, NewAccountStructure account,
                                            BasicLmxCallback callback)
{
    // Shared with Create, which leaves its result here; without a context it stays UNKNOWN_ERROR.
    const auto outcome = std::make_shared<eLmxError>(eLmxError::UNKNOWN_ERROR);
    if (context)
    {
        context->BeginLogin();
        context->OtpUserID.clear();
        context->OtpTransactionID.clear();
        // Read after BeginLogin, which raises the count itself.
        const int login = context->LoginCount;
        co_await Create(owner, context, account, outcome);
        if (context->LoginCount != login)
            *outcome = eLmxError::ACCOUNT_ERROR;
        else if (context->UserBanned)
        {
            LMX::SignOut(context);
            *outcome = eLmxError::ACCOUNT_BANNED;
        }
    }
    if (callback)
        callback(*outcome);
}

Routine AccountCreation::Create(Ref<Object> owner, SharedContext context, NewAccountStructure account,
                                std::shared_ptr<eLmxError> outcome)
{
    *outcome = eLmxError::BAD_CONNECTION;
    // BAD_CONNECTION stands until a later step replaces it, so the early returns need not set it.
    const int login = context->LoginCount;
    co_await Auth::GennerateGuestToken(owner, context);
    if (context->LoginCount != login || context->AccessToken.empty())
        co_return;
    co_await MemberConsent::GetMemberConsents(context);
    // Nobody has agreed to documents that couldn't be fetched.
    if (context->LoginCount != login || !context->MemberConsentData)
        co_return;
    for (ConsentBasicInfo consent : context->MemberConsentData->consents)
    {
        consent.agreed = true;
        account.consents.push_back(consent);
    }
    const WebResult result = co_await WebRequest::Ask(context, "POST", "profile/signup", Json::Write(account));
    if (context->LoginCount != login)
        co_return;
    if (result.How == WebResult::Kind::ProtocolError)
        *outcome = eLmxError::ACCOUNT_ERROR;
    if (!result.IsGood())
        co_return;
    // RequestOtpEmail reads these three fields, so they are filled before it. The account number
    // is emptied, or that of an earlier member would be sent along.
    context->UserEmailAddress = account.email;
    context->UserAccountNumber.clear();
    context->UserDateOfBirth = MonthOf(account.dateOfBirth);
    co_await Auth::RequestOtpEmail(owner, context);
    *outcome = eLmxError::OTP_VERIFICATION_REQUIRED;
}
}
