/*
 * Answers the loyalty interface without sending anything: nobody counts as signed in, and requests
 * are turned down at once, mostly through Report. A callback runs before the request returns, so a
 * caller has to be ready for it by then.
 */
#include "LMX.h"

#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(ZQ_Lumiscape::LMX)

namespace ZQ_Lumiscape
{
class ConnectionContext
{
};

namespace
{
// Passes the refusal on, together with whatever further data the callback's signature asks for; an
// empty callback is skipped.
template <class Callback, class... Data>
void Report(const Callback& callback, Data... data)
{
    if (callback)
        callback(eLmxError::NOT_INITIALIZED, data...);
}
}

void LMX::OnCreated() {}
void LMX::OnDestroyed() {}
void LMX::Initialize(const std::string&, const std::string&, const std::string&) {}
void LMX::Shutdown() {}
bool LMX::IsInitialized()
{
    // The instance is tested first, because its context can't be read without it.
    return CurrentLmxInstance && CurrentLmxInstance->CurrentContext;
}
void LMX::Reset() {}
void LMX::KillConnectionProcess() {}
void LMX::Disconnect() {}
bool LMX::IsLoggedIn()
{
    return false;
}
bool LMX::WaitingForEmailAuth()
{
    return false;
}
std::string LMX::GetTokenApiURL()
{
    // The address has to end in a slash, as none is added here.
    return LoyaltyServer::GetLoginAddress() + "oauth2/token";
}
std::string LMX::GetApiURL()
{
    return LoyaltyServer::GetApiAddress() + "lumiscape/v2/";
}
void LMX::Connect(const std::string&, const std::string&, const std::string&, BasicLmxCallback callback)
{
    Report(callback);
}
void LMX::Reconnect(BasicLmxCallback callback)
{
    Report(callback);
}
void LMX::SubmitOtpSecret(const std::string&, BasicLmxCallback callback)
{
    Report(callback);
}
bool LMX::IsReconnecting()
{
    return false;
}
Action<>& LMX::MemberSignedIn()
{
    // Made at the first call and shared by later ones, so that listeners and callers meet on the
    // same action.
    static Action<> signedIn;
    return signedIn;
}
void LMX::TryToCreateAccount(const std::string&, const std::string&, const std::string&, const std::string&,
                             const std::string&, bool, BasicLmxCallback callback)
{
    Report(callback);
}
void LMX::TryToCreateAccount_Lite(const std::string&, const std::string&, const std::string&, const std::string&, bool,
                                  BasicLmxCallback callback)
{
    Report(callback);
}
void LMX::SendMemberConsentAcceptance(BasicLmxCallback callback)
{
    Report(callback);
}
void LMX::TryToRegisterNewUser(const NewMemberInfo&, BasicLmxCallback callback)
{
    if (callback)
        callback(eLmxError::FUNCTIONALITY_NOT_READY);
}
void LMX::GetMemberSummary(MemberSummaryCallback callback)
{
    // The pointer is null, so a caller has to look at the error before the summary.
    Report(callback, nullptr);
}
void LMX::GetMemberDetails(MemberDetailCallback callback)
{
    Report(callback, nullptr);
}
void LMX::RetryMemberSummaryAfterRefreshToken(eLmxError, MemberSummaryCallback callback)
{
    Report(callback, nullptr);
}
void LMX::RetryMemberDetailsAfterRefreshToken(eLmxError, MemberDetailCallback callback)
{
    Report(callback, nullptr);
}
bool LMX::AdjustMemberPoints(std::vector<PointsChangeRequest>, MemberPointsAdjustCallback)
{
    // Turned down by the return value alone: the callback isn't called.
    return false;
}
std::vector<PointsChangeRequest> LMX::GetKeptChanges()
{
    return {};
}
}
