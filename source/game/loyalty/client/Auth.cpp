/*
 * Runs the sign-in by mailed code and the one by refresh token. Each request is a short-lived
 * component that leaves its answer in the shared context, and the Auth methods then judge success
 * by which fields are filled. RunAuthAndOtp fetches a guest token and has the code mailed, and
 * ConnectWithOtpSecret trades the code for the member's tokens; RefreshTokenLogin needs a refresh
 * token in the context instead. The last two end in FinishLogin. LoginCount, read before an await
 * and compared after it, keeps late answers out.
 */
#include "Auth.h"

#include "IdToken.h"
#include "LMX.h"
#include "StoredLogin.h"
#include "WebRequest.h"

#include "services/Device.h"

REGISTER_COMPONENT(ZQ_Lumiscape::GuestTokenProcessAuth)
REGISTER_COMPONENT(ZQ_Lumiscape::OtpEmailRequestProcess)
REGISTER_COMPONENT(ZQ_Lumiscape::OtpLoginProcess)
REGISTER_COMPONENT(ZQ_Lumiscape::RefreshTokenLoginProcess)

namespace ZQ_Lumiscape
{
namespace
{
struct UserCredentials
{
    std::string email;
    std::string accountNumber;
    std::string dateOfBirth;
    FIELDS(email, accountNumber, dateOfBirth)
};
struct CodeTransaction
{
    std::string userId;
    std::string transactionId;
    FIELDS(userId, transactionId)
};
struct Tokens
{
    std::string access_token;
    std::string refresh_token;
    std::string id_token;
    FIELDS(access_token, refresh_token, id_token)
};

// 32 hexadecimal digits in groups, as the programme wants its ids.
std::string MakeSessionId()
{
    // The places count the dashes already put in, so they must go in rising order: 32 digits
    // become groups of 8, 4, 4, 4 and 12, 36 characters in all.
    std::string id = Device::MakeToken();
    for (const std::size_t place : {8, 13, 18, 23})
        id.insert(place, 1, '-');
    return id;
}

void Report(const BasicLmxCallback& callback, eLmxError error)
{
    if (callback)
        callback(error);
}

// A member's tokens; the one for the next time is stored while the context is the client's own.
void TakeTokens(const SharedContext& context, WebResult result)
{
    const auto tokens = result.Read<Tokens>();
    if (!result.IsGood())
        return;
    context->AccessToken = tokens.access_token;
    context->RefreshToken = tokens.refresh_token;
    context->ID_Token = tokens.id_token;
    // An answer without a refresh token empties the context's own but leaves the stored one alone.
    if (LMX::IsCurrent(context) && !tokens.refresh_token.empty())
        StoredLogin::Keep(tokens.refresh_token);
}
}

// The requests

Routine GuestTokenProcessAuth::CommunicationProcess(SharedContext Context, std::string, BasicLmxCallback)
{
    const int login = Context->LoginCount;
    const WebRequest::Form form{{"grant_type", "client_credentials"}, {"scope", Device::GetIdFor("loyalty")}};
    WebResult result = co_await WebRequest::AskForToken(Context, form);
    const auto tokens = result.Read<Tokens>();
    // ID_Token is left alone, so a guest doesn't count as logged in.
    if (result.IsGood() && Context->LoginCount == login)
        Context->AccessToken = tokens.access_token;
}

Routine OtpEmailRequestProcess::CommunicationProcess(SharedContext Context, std::string, BasicLmxCallback)
{
    const int login = Context->LoginCount;
    const UserCredentials who{Context->UserEmailAddress, Context->UserAccountNumber, Context->UserDateOfBirth};
    WebResult result =
        co_await WebRequest::Ask(Context, "POST", "authenticate/passwordless/otp/email", Json::Write(who));
    const auto transaction = result.Read<CodeTransaction>();
    if (!result.IsGood() || Context->LoginCount != login)
        co_return;
    Context->OtpUserID = transaction.userId;
    Context->OtpTransactionID = transaction.transactionId;
}

Routine OtpLoginProcess::CommunicationProcess(SharedContext Context, std::string Param, BasicLmxCallback)
{
    const int login = Context->LoginCount;
    const WebRequest::Form form{{"grant_type", "otp_grant"},
                                {"userId", Context->OtpUserID},
                                {"otp", Param},
                                {"scope", "openid device_" + Device::GetIdFor("loyalty")},
                                {"transactionId", Context->OtpTransactionID}};
    const WebResult result = co_await WebRequest::AskForToken(Context, form);
    if (Context->LoginCount == login)
        TakeTokens(Context, result);
}

Routine RefreshTokenLoginProcess::CommunicationProcess(SharedContext Context, std::string, BasicLmxCallback)
{
    const int login = Context->LoginCount;
    // Emptied first, so that an access token found afterwards comes from a new answer. The refresh
    // token stays, because the form below sends it.
    for (std::string* text :
         {&Context->AccessToken, &Context->OtpUserID, &Context->OtpTransactionID, &Context->ID_Token})
        text->clear();
    const WebRequest::Form form{
        {"grant_type", "refresh_token"}, {"refresh_token", Context->RefreshToken}, {"scope", "openid"}};
    const WebResult result = co_await WebRequest::AskForToken(Context, form);
    if (Context->LoginCount != login)
        co_return;
    TakeTokens(Context, result);
    // No access token means that the refresh failed; dropping the refresh token keeps the context
    // from offering it again.
    if (Context->AccessToken.empty())
        Context->RefreshToken.clear();
}

Routine Auth::GennerateGuestToken(Ref<Object> owner, SharedContext context)
{
    return AuthProcessExecutor<GuestTokenProcessAuth>(owner, context, "", {});
}
Routine Auth::RequestOtpEmail(Ref<Object> owner, SharedContext context)
{
    return AuthProcessExecutor<OtpEmailRequestProcess>(owner, context, "", {});
}
Routine Auth::RequestRefreshTokenLogin(Ref<Object> owner, SharedContext context)
{
    return AuthProcessExecutor<RefreshTokenLoginProcess>(owner, context, "", {});
}
Routine Auth::CompleteOtpLogin(Ref<Object> owner, SharedContext context, std::string code)
{
    return AuthProcessExecutor<OtpLoginProcess>(owner, context, std::move(code), {});
}

// The ways to sign in

Routine Auth::RunAuthAndOtp(Ref<Object> owner, SharedContext context, BasicLmxCallback callback)
{
    // BeginLogin leaves the ids of an earlier code in place, so they are emptied here; OtpUserID
    // is what tells below whether the mail request worked.
    context->BeginLogin();
    context->OtpUserID.clear();
    context->OtpTransactionID.clear();
    context->CurrentSessionUDID = MakeSessionId();
    const int login = context->LoginCount;

    co_await GennerateGuestToken(owner, context);
    // A ban is kept apart from a missing token here and reported further down.
    if (context->LoginCount == login && context->AccessToken.empty() && !context->UserBanned)
        co_return Report(callback, eLmxError::BAD_CONNECTION);
    if (context->LoginCount == login && !context->UserBanned)
        co_await RequestOtpEmail(owner, context);
    if (context->LoginCount != login)
        co_return Report(callback, eLmxError::ACCOUNT_ERROR);
    if (context->UserBanned)
    {
        LMX::SignOut(context);
        co_return Report(callback, eLmxError::ACCOUNT_BANNED);
    }
    if (!context->OtpUserID.empty())
        co_return Report(callback, eLmxError::OTP_VERIFICATION_REQUIRED);
    // The guest token goes too, so that WaitingForEmailCode is false after a failed request.
    for (std::string* text : {&context->AccessToken, &context->OtpTransactionID, &context->ID_Token})
        text->clear();
    Report(callback, eLmxError::ACCOUNT_ERROR);
}

Routine Auth::ConnectWithOtpSecret(Ref<Object> owner, SharedContext context, std::string code,
                                   BasicLmxCallback callback)
{
    // This empties the tokens but not OtpUserID and OtpTransactionID, which CompleteOtpLogin still
    // has to send.
    context->BeginLogin();
    // RunAuthAndOtp has made one already; a sign-up makes none.
    if (context->CurrentSessionUDID.empty())
        context->CurrentSessionUDID = MakeSessionId();
    const int login = context->LoginCount;
    co_await CompleteOtpLogin(owner, context, code);
    co_await FinishLogin(context, login, eLmxError::OTP_VERIFICATION_UNSUCCESSFUL, callback);
}

Routine Auth::RefreshTokenLogin(Ref<Object> owner, SharedContext context, BasicLmxCallback callback)
{
    // No BeginLogin here: it would empty the refresh token that the request needs and forget the
    // stored one.
    const int login = context->LoginCount;
    co_await RequestRefreshTokenLogin(owner, context);
    if (context->CurrentSessionUDID.empty() && context->LoginCount == login)
        context->CurrentSessionUDID = MakeSessionId();
    co_await FinishLogin(context, login, eLmxError::REFRESH_TOKEN_EXPIRED, callback);
}

Routine Auth::FinishLogin(SharedContext context, int login, eLmxError failure, BasicLmxCallback callback)
{
    // A context that is no longer the client's own counts as a failure, even when it has received
    // its tokens.
    if (context->LoginCount == login && context->IsLoggedIn() && LMX::IsCurrent(context))
    {
        co_await CommonLoggedInSequence(context, callback);
        co_return;
    }
    // Worked out before SignOut, so that the report doesn't hang on what that leaves in the
    // context. An overtaken login reports the plain failure, not a ban.
    const bool isBanned = context->LoginCount == login && context->UserBanned;
    if (context->LoginCount == login)
        context->IsAnnounced = false; // he is out, until he can be reached again
    if (isBanned)
        LMX::SignOut(context);
    Report(callback, isBanned ? eLmxError::ACCOUNT_BANNED : failure);
}

Routine Auth::CommonLoggedInSequence(SharedContext context, BasicLmxCallback callback)
{
    const int login = context->LoginCount;
    // The account number and mail address come from the id token, so one that can't be read or has
    // expired ends the sign-in.
    const auto member = TokenDecoder::Read(context->ID_Token);
    if (!member)
    {
        LMX::SignOut(context);
        co_return Report(callback, eLmxError::ACCOUNT_ERROR);
    }
    context->UserAccountNumber = member->account_no;
    context->UserEmailAddress = member->email;
    if (LMX::IsCurrent(context))
        StoredLogin::KeepAccountNumber(member->account_no);
    // The outcome isn't looked at, so a member is signed in even when his consents couldn't be
    // fetched.
    co_await MemberConsent::GetMemberConsents(context);

    // Asked anew each time, since the callback in between may sign out or start another login.
    const auto isStillIn = [&] { return context->LoginCount == login && LMX::IsCurrent(context); };
    Report(callback, isStillIn() ? eLmxError::SUCCESS : eLmxError::ACCOUNT_ERROR);
    // The exchange sets the flag and returns its old value, so MemberSignedIn fires once: a token
    // refresh for a member who is already in finds it true and stays silent.
    if (isStillIn() && !std::exchange(context->IsAnnounced, true))
        LMX::MemberSignedIn()();
}
}
