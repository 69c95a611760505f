/*
 * Keeps and resets the state of one login. EraseUserData empties what is known of the member,
 * BeginLogin only the tokens, flags and shared requests that a new attempt must not inherit, and
 * both raise LoginCount so that waiting routines notice that they are too late.
 */
#include "ConnectionContext.h"

#include "StoredLogin.h"
#include "Utilities.h"
#include "WebRequest.h"

#include "game/common/boot/ApplicationRuntime.h"

#include <openssl/crypto.h>

namespace ZQ_Lumiscape
{
// Basic authentication wants the id and the key joined by a colon in Base64, so the id itself may
// hold no colon.
ConnectionContext::ConnectionContext(const std::string& ClientID, const std::string& ClientSecret,
                                     const std::string& DeviceUDID)
    : Base64Auth(Utilities::Base64Encode(ClientID + ":" + ClientSecret)), CurrentDeviceUDID(DeviceUDID)
{
}

// Only the client's credentials and the device id are carried over; the rest starts at its
// defaults.
ConnectionContext::ConnectionContext(const ConnectionContext& other)
    : Base64Auth(other.Base64Auth), CurrentDeviceUDID(other.CurrentDeviceUDID)
{
}

ConnectionContext::~ConnectionContext()
{
    // A plain overwrite just before the memory is freed could be optimised away; OPENSSL_cleanse
    // is not.
    OPENSSL_cleanse(Base64Auth.data(), Base64Auth.size());
}

SharedContext ConnectionContext::FreshClone(const SharedContext& other)
{
    return other ? std::make_shared<ConnectionContext>(*other) : nullptr;
}

void ConnectionContext::EraseUserData()
{
    for (std::string* text : {&AccessToken, &OtpUserID, &OtpTransactionID, &ID_Token, &RefreshToken,
                              &CurrentSessionUDID, &UserEmailAddress, &UserAccountNumber, &UserDateOfBirth})
        text->clear();
    MemberConsentData.reset();
    UserBanned = false;
    IsAnnounced = false;
    MemberSummaryAttemptCount = 0;
    MemberDetailsAttemptCount = 0;
    ++LoginCount;
}

// The mail address, birthday and code ids stay, because steps that follow may still have to send
// them.
void ConnectionContext::BeginLogin()
{
    for (std::string* text : {&AccessToken, &ID_Token, &RefreshToken})
        text->clear();
    UserBanned = false;
    IsAnnounced = false;
    ++LoginCount;
    Reconnecting.reset();
    SummaryAskers.reset();
    DetailsAskers.reset();
    StoredLogin::Forget();
}

void ConnectionContext::FillCommonWebRequestHeaders(HttpRequest& request, bool IsJson) const
{
    WebRequest::AddHeader(request, "Cache-Control", "no-cache");
    if (IsJson)
        WebRequest::AddHeader(request, "Accept", "application/json");
    request.BodyType = IsJson ? "application/json" : "application/x-www-form-urlencoded";
    WebRequest::AddHeader(request, "X-Appversion", ApplicationRuntime::Version);
    WebRequest::AddHeader(request, "X-Device-ID", CurrentDeviceUDID);
    if (!CurrentSessionUDID.empty())
        WebRequest::AddHeader(request, "X-Session-ID", CurrentSessionUDID);
}
}
