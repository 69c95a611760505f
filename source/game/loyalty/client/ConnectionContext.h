#pragma once

#include "MemberConsent.h"

#include "services/HttpClient.h"

#include <memory>

namespace ZQ_Lumiscape
{
// What the client knows of one member, and of the game. Routines keep the one that they began with, so that answers that
// come after a sign-out change nothing for whoever signs in next.
class ConnectionContext
{
public:
    std::string Base64Auth;
    std::string CurrentDeviceUDID;
    std::string AccessToken; // a guest's or a member's
    std::string OtpUserID;
    std::string OtpTransactionID;
    std::string ID_Token; // there while the member is signed in
    std::string RefreshToken;
    std::string CurrentSessionUDID;
    std::string UserEmailAddress;
    std::string UserAccountNumber;
    std::string UserDateOfBirth;
    bool UserBanned = false;
    std::optional<ZQ_Lumiscape::MemberConsentData> MemberConsentData;
    int MemberSummaryAttemptCount = 0;
    int MemberDetailsAttemptCount = 0;

    // Requests that several callers share. A sign-in that begins lets go of them, and they end for themselves.
    template <class... Data>
    using Askers = std::shared_ptr<std::vector<std::function<void(eLmxError, Data...)>>>;
    Askers<> Reconnecting;
    Askers<const SummaryData*> SummaryAskers;
    Askers<const DetailData*> DetailsAskers;
    bool IsAnnounced = false; // that the member is in: new tokens for him are no new sign-in
    int LoginCount = 0;       // an answer for an earlier one is too late

    ConnectionContext(const std::string& ClientID, const std::string& ClientSecret, const std::string& DeviceUDID);
    ConnectionContext(const ConnectionContext& other); // signed out
    ConnectionContext& operator=(const ConnectionContext&) = delete;
    ~ConnectionContext();
    static std::shared_ptr<ConnectionContext> FreshClone(const std::shared_ptr<ConnectionContext>& other);

    void EraseUserData();
    void BeginLogin(); // forgets the tokens, those of the last time included
    bool IsLoggedIn() const { return !ID_Token.empty(); }
    bool WaitingForEmailCode() const
    {
        return !AccessToken.empty() && !OtpTransactionID.empty() && RefreshToken.empty();
    }
    const std::string& GetBase64Auth() const { return Base64Auth; }
    void FillCommonWebRequestHeaders(HttpRequest& request, bool IsJson) const;
};
using SharedContext = std::shared_ptr<ConnectionContext>;
}
