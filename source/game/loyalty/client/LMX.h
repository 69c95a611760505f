#pragma once

#include "LmxRecords.h"

#include "engine/core/Action.h"
#include "engine/world/Component.h"
#include "game/common/progression/KnowsPlayer.h"

#include <memory>

namespace ZQ_Lumiscape
{
class ConnectionContext;

// The partner's loyalty programme, for the rest of the game. Every request reports once to its callback, within seconds
// and whatever happens outside.
//
// Unless its address is set (service "loyalty", see LoyaltyServer.h), a stand-in on this computer takes the partner's
// place. It mails its one-time codes into a file, which LoyaltyServer::OpenMailbox shows to the player; offer that only
// while LoyaltyServer::HasMailbox says so.
//
// Changes of points are kept, each with its member, until the service has confirmed them, also over a restart. To send
// them again after a sign-in, hand GetKeptChanges to AdjustMemberPoints. What was confirmed meanwhile isn't sent twice.
//
// A member is signed in for one player of the game. While another one plays here, his login and his changes wait.
class LMX : public Component, public Common::KnowsPlayer
{
public:
    static inline Ref<LMX> CurrentLmxInstance;
    std::shared_ptr<ConnectionContext> CurrentContext;

    static void Initialize(const std::string& ClientID, const std::string& ClientSecret, const std::string& DeviceUDID);
    static void Shutdown();
    static bool IsInitialized();
    static void Reset();
    static void KillConnectionProcess();
    static void Disconnect();
    static bool IsLoggedIn();
    static bool WaitingForEmailAuth();
    static std::string GetTokenApiURL();
    static std::string GetApiURL();

    // Signing in. Connect leads to a mailed code, which SubmitOtpSecret takes; Reconnect needs no code.
    static void Connect(const std::string& EmailAddress, const std::string& AccountNumber,
                        const std::string& DateOfBirth, BasicLmxCallback callback);
    static void Reconnect(BasicLmxCallback callback);
    static void SubmitOtpSecret(const std::string& OtpSecret, BasicLmxCallback callback);
    // The member of last time may be in at any moment. Points that he earns now are credited then.
    static bool IsReconnecting();
    // Tries again to sign in the member of last time, who may have been out of reach. False when nobody is in, nor will be.
    static bool StayLoggedIn();
    static std::string GetMember();    // the account number of who is in, or about to be; "" for nobody
    static Action<>& MemberSignedIn(); // not when the service only wants new tokens meanwhile

    static void TryToCreateAccount(const std::string& Password, const std::string& FirstName,
                                   const std::string& LastName, const std::string& Email, const std::string& Birthday,
                                   bool AcceptedDocuments, BasicLmxCallback callback);
    static void TryToCreateAccount_Lite(const std::string& FirstName, const std::string& LastName,
                                        const std::string& Email, const std::string& Birthday, bool AcceptedDocuments,
                                        BasicLmxCallback callback);
    static void SendMemberConsentAcceptance(BasicLmxCallback callback);
    static void TryToRegisterNewUser(const NewMemberInfo& NewMemberInfo, BasicLmxCallback callback);

    static void GetMemberSummary(MemberSummaryCallback callback);
    static void GetMemberDetails(MemberDetailCallback callback);
    static void RetryMemberSummaryAfterRefreshToken(eLmxError error, MemberSummaryCallback callback);
    static void RetryMemberDetailsAfterRefreshToken(eLmxError error, MemberDetailCallback callback);

    static bool AdjustMemberPoints(std::vector<PointsChangeRequest> ChangeList, MemberPointsAdjustCallback callback);
    // For when he is signed in again; without an account number, for whatever member the player signs in as.
    static void KeepFor(const std::string& accountNumber, std::vector<PointsChangeRequest> ChangeList);
    // The signed-in member's, in the order in which they were made; without those that are on their way now.
    static std::vector<PointsChangeRequest> GetKeptChanges();

    // For the client's own routines.
    static bool IsCurrent(const std::shared_ptr<ConnectionContext>& context);
    static void SignOut(const std::shared_ptr<ConnectionContext>& context); // unless another took its place

    void OnPlayerChanged() override;
    void Join(const Preferences::Entries& other) override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Routine StartAuthProcess(std::shared_ptr<ConnectionContext> context, std::string EmailAddress,
                             std::string AccountNumber, std::string DateOfBirth, BasicLmxCallback callback);
};
}
