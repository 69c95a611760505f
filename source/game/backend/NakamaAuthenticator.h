#pragma once

#include "game/common/cloud/IAuthenticationService.h"

#include "engine/world/Component.h"
#include "services/GameServer.h"

#include <map>

namespace QuorvNakama
{
class NakamaHandler;

// Signs the player in: with Facebook or Apple when that was the last way, and with the device when all else fails.
class NakamaAuthenticator : public Component, public Common::IAuthenticationService
{
public:
    using AuthTypes = Common::AuthTypes;
    using LinkedAuthTypes = Common::LinkedAuthTypes;
    using AuthStatus = Common::AuthStatus;

    // NONE stands for the kind that the device remembers. None when there is no such kind; an error when not even the
    // device is let in. Saves are held back meanwhile.
    Task<std::optional<ServerSession>> NakamaAuthenticateAsync(std::shared_ptr<GameServer> client, AuthTypes authType);

    Task<bool> TryLinkFacebook(std::string accessToken, bool importFriends) override;
    Task<bool> TryLinkApple(std::string token) override;
    Task<> UnlinkFacebook(std::string accessToken);
    Task<> LogOutOfThirdPartyServiceAsync() override { return LogOutOfThirdPartyServiceAsync(true); }
    Task<> LogOutOfThirdPartyServiceAsync(bool saveAndReload);
    Task<> DeleteAccount() override;
    Task<Common::DeletionEffect> FindDeletionEffect() override;
    bool IsDeletionUnclear() const override;

    AuthTypes GetAuthType() const override;
    void SetAuthType(AuthTypes type) override;
    AuthStatus GetAuthStatus() const override { return _authStatus; }
    void SetAuthStatus(AuthStatus status) override { _authStatus = status; }
    std::string GetDeviceId() const override;
    bool IsGuest() const override;
    bool IsGuest(const ServerSession& session) const;

    void AddListenerOnAuth(AuthTypes type, Ref<Referable> owner, std::function<void()> callback) override;
    void RemoveListenerOnAuth(AuthTypes type, Ref<Referable> owner) override;

    void SetLoginData(AuthTypes type, const std::string& loginData) override { _loginData[type] = loginData; }
    std::string GetLoginData() const override;
    void RemoveLoginData(AuthTypes type) { _loginData.erase(type); }
    void ResetData() override;

    LinkedAuthTypes GetLinkedAuthTypes() const override { return _linkedAuthTypes.value_or(LinkedAuthTypes{}); }
    void SetLinkedAuthTypes(const LinkedAuthTypes& data) override;
    bool HasLinkedAuthType(AuthTypes type);
    void SetAndAddLinkedAuthType(AuthTypes type);

    void OnCreated() override;

protected:
    // What the adapter of that service holds: "" when nobody is signed in there.
    virtual std::string GetThirdPartyAuthToken(AuthTypes) const { return ""; }
    virtual void OnDeleteAccount() {}
    virtual void ForgetDeletedPlayer() {}            // his account turned out to be gone while the game went on
    virtual Task<> Reload(std::string formerUserId); // the data of the account that the player has come to

private:
    using Session = std::optional<ServerSession>;
    struct Listener
    {
        Ref<Referable> Owner;
        std::function<void()> Callback;
    };
    static const char* NameOfService(AuthTypes type);

    Ref<NakamaHandler> _hub;
    AuthStatus _authStatus = AuthStatus::NONE;
    std::vector<Listener> _onFacebookConnectAction;
    std::map<AuthTypes, std::string> _loginData;
    std::optional<LinkedAuthTypes> _linkedAuthTypes;

    Task<Session> SignInWithDevice(std::shared_ptr<GameServer> client);
    Task<Session> SignInWithThirdParty(std::shared_ptr<GameServer> client, AuthTypes type, bool mayBeUnknown = false);
    void TellOfFacebook();

    bool IsClientSetup() const;
    Task<bool> TryLink(AuthTypes type, std::string token, bool importFriends);
    bool MayLink(AuthTypes type, const ServerAccount& account) const;
    Task<bool> Link(AuthTypes type, std::string token, bool importFriends);
    Task<bool> SaveBeforeLeaving();
    Task<> FindOwner();
    bool IsCopyKept() const;
    Task<bool> MoveTo(ServerSession session, AuthTypes type);
    std::string GetPlayerId() const; // whose data the device holds
    void Become(AuthTypes type);
    Task<> ReloadAndReport(std::string formerUserId, bool wasGuest);
    struct Unwanted
    {
        std::vector<ServerSession> Accounts; // the player's last: once it is gone, all are
        Common::DeletionEffect Effect;
    };
    Task<Unwanted> FindUnwanted();
    Task<> RequestDeletion();
    Task<bool> HasDeletionArrived();
    static Task<bool> IsGone(std::shared_ptr<GameServer> client, ServerSession session, std::string account);
    Task<bool> FinishDeletion(std::shared_ptr<GameServer> client, ServerSession session); // false when there is none
    void TryInitLinkedAuthTypes();
};

// Whichever way a sign-in ends, saves go on after it, unless the account is being deleted.
struct SignInEnding
{
    Ref<NakamaAuthenticator> Authenticator;
    ~SignInEnding()
    {
        if (Authenticator && Authenticator->GetAuthStatus() != Common::AuthStatus::DELETING)
            Authenticator->SetAuthStatus(Common::AuthStatus::NONE);
    }
};
}
