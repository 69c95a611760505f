// How the player gives his account another way in, moves to another account, and has it deleted.

#include "CopyMark.h"
#include "KeptCopy.h"
#include "NakamaAuthenticator.h"
#include "NakamaConstants.h"
#include "NakamaDataManager.h"
#include "NakamaHandler.h"
#include "NakamaLogger.h"

#include "engine/device/Preferences.h"
#include "game/common/analytics/AnalyticParams.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/account/dialogs/AccountDeletionDialogController.h"

namespace QuorvNakama
{
using Common::CopyMark;
using Common::CopyOwner;
using Deletion = Common::AccountDeletionDialogController;

namespace
{
constexpr const char* DELETE_ACCOUNT_RPC = "delete_account";
constexpr double SaveCheckPause = 0.025; // seconds
constexpr int MostSettlings = 3;
}

bool NakamaAuthenticator::IsClientSetup() const
{
    return _hub && _hub->IsOnline() && _hub->GetConnection().IsSignedIn();
}

// Another way in

Task<bool> NakamaAuthenticator::TryLinkFacebook(std::string accessToken, bool importFriends)
{
    return TryLink(AuthTypes::FACEBOOK, std::move(accessToken), importFriends);
}

Task<bool> NakamaAuthenticator::TryLinkApple(std::string token)
{
    return TryLink(AuthTypes::APPLE, std::move(token), false);
}

Task<bool> NakamaAuthenticator::TryLink(AuthTypes type, std::string token, bool importFriends)
{
    if (token.empty() || !IsClientSetup() || _authStatus != AuthStatus::NONE)
    {
        NakamaLogger::LogError(LogParts::Authenticator,
                               fmt::format("Cannot Link {}. {}", NameOfService(type),
                                           token.empty() ? "Access token is invalid"
                                                         : "Nakama Connection not set. Internet connection: " +
                                                               NameOf(_hub->OnlineStatus)));
        co_return false;
    }
    const SignInEnding ending{this};
    const std::string formerUserId = GetPlayerId();
    const bool wasGuest = IsGuest();
    const bool isSaved = co_await SaveBeforeLeaving();
    if (!isSaved)
        co_return false;
    try
    {
        co_await FindOwner();
        SetLoginData(type, token);
        const Session session = co_await SignInWithThirdParty(_hub->GetConnection().Client, type, true);
        const Task<bool> arrival = session ? MoveTo(*session, type) : Link(type, token, importFriends);
        const bool hasArrived = co_await arrival;
        if (!hasArrived)
            co_return false;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Authenticator,
                                 fmt::format("Error authenticating with {}: ", NameOfService(type)), error);
        co_return false;
    }
    co_await ReloadAndReport(formerUserId, wasGuest);
    co_return true;
}

// False when the account, or the copy in it, is somebody else's: he has signed out, or Facebook didn't let him in.
bool NakamaAuthenticator::MayLink(AuthTypes type, const ServerAccount& account) const
{
    const CopyOwner owner = CopyMark::GetOwner();
    if (!account.IsNamed())
        return owner.IsGuest() || owner.GetAccount() == account.UserId;
    const std::string& known = type == AuthTypes::FACEBOOK ? account.FacebookId : account.AppleId;
    return known.empty() && owner.GetAccount() == account.UserId && GetAuthType() != AuthTypes::DEVICE;
}

// An identity without an account leads to the present one from now on, or to a new one.
Task<bool> NakamaAuthenticator::Link(AuthTypes type, std::string token, bool importFriends)
{
    const ServerSession session = *_hub->GetConnection().Session;
    const std::shared_ptr<GameServer> client = _hub->GetConnection().Client;
    const ServerAccount account = co_await client->ReadAccount(session);
    const bool isNewcomer = !MayLink(type, account);
    try
    {
        if (isNewcomer)
        {
            const Task<ServerSession> arrival = type == AuthTypes::FACEBOOK
                                                    ? client->SignInWithFacebook(token, true, importFriends)
                                                    : client->SignInWithApple(token, true);
            const ServerSession own = co_await arrival;
            const bool hasMoved = co_await MoveTo(own, type);
            if (!hasMoved)
                co_return false;
        }
        else if (type == AuthTypes::FACEBOOK)
            co_await client->LinkFacebook(session, token, importFriends);
        else
            co_await client->LinkApple(session, token);
    }
    catch (const ServerRefusal& refusal)
    {
        NakamaLogger::LogError(LogParts::Authenticator,
                               fmt::format("Error authenticating with {}: {}", NameOfService(type), refusal.what()));
        co_return false;
    }
    if (!isNewcomer)
    {
        const bool isRead = co_await _hub->RefreshSessionAsync(std::nullopt);
        Become(type);
        if (isRead && !IsCopyKept()) // else the next load sees to it
            CopyMark::SetOwner(CopyOwner(*_hub->GetConnection().Account));
    }
    if (type == AuthTypes::FACEBOOK)
        TellOfFacebook();
    co_return true;
}

Task<> NakamaAuthenticator::UnlinkFacebook(std::string accessToken)
{
    if (accessToken.empty() || !IsClientSetup())
    {
        NakamaLogger::LogError(LogParts::Authenticator, accessToken.empty()
                                                            ? "Cannot authenticate Facebook. Access token is invalid"
                                                            : "Cannot Unlink Facebook. Nakama Connection not set");
        co_return;
    }
    try
    {
        co_await _hub->GetConnection().Client->UnlinkFacebook(*_hub->GetConnection().Session, accessToken);
        SetAuthType(AuthTypes::DEVICE);
        co_await _hub->RefreshSessionAsync(std::nullopt);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Authenticator, "Error unlinking with Facebook: ", error);
    }
}

// Another account

std::string NakamaAuthenticator::GetPlayerId() const
{
    return IsGuest() ? Preferences::GetText(NakamaConstants::ThirdPartyUserKey) : _hub->GetUserId();
}

// False when the server could not be given everything: then the player must stay. A guest has nothing there.
Task<bool> NakamaAuthenticator::SaveBeforeLeaving()
{
    if (IsGuest())
    {
        _authStatus = AuthStatus::LOGGING;
        co_return true;
    }
    Common::ICloudIOService& saves = *_hub->CloudIOService;
    const Task<> saving = saves.SaveAllDataAsync(false, false);
    while (_hub->IsOnline() && (!saving.IsDone() || saves.IsSaving()))
        co_await RealSeconds{SaveCheckPause};
    if (!_hub->IsOnline())
        co_return false;
    _authStatus = AuthStatus::LOGGING; // not before: waiting saves would be dropped
    NakamaDataManager* const data = Get<NakamaDataManager>();
    bool isSaved = co_await data->IsServerUpToDate();
    // Another device has saved meanwhile: first settle whose copy holds. Or the game itself has, say, begun an event.
    for (int tries = 0; !isSaved && tries < MostSettlings; ++tries)
    {
        co_await data->Init();
        isSaved = co_await data->IsServerUpToDate();
    }
    co_return isSaved;
}

// A link may have reached the server though its answer was lost: then the copy is that player's, whoever comes next.
Task<> NakamaAuthenticator::FindOwner()
{
    NakamaDataManager* const data = Get<NakamaDataManager>();
    co_await data->FindLogins();
    if (!CopyMark::GetOwner().IsGuest())
        co_return;
    const ServerAccount account = co_await _hub->GetConnection().Client->ReadAccount(*_hub->GetConnection().Session);
    if (!account.IsNamed() || account.UserId != CopyMark::GetAccount())
        co_return;
    co_await _hub->RefreshSessionAsync(std::nullopt);
    co_await data->Init();
    if (CopyMark::GetOwner().IsGuest())
        throw std::runtime_error("it isn't known yet whose the present game is");
}

// He played here before, and the server has lost his account since.
bool NakamaAuthenticator::IsCopyKept() const
{
    const std::optional<ServerAccount>& account = _hub->GetConnection().Account;
    return account && KeptCopy::Find(CopyOwner(*account));
}

Task<bool> NakamaAuthenticator::MoveTo(ServerSession session, AuthTypes type)
{
    if (session.UserId != GetPlayerId())
        co_await Get<NakamaDataManager>()->Fetch(session);
    const bool isSignedIn = co_await _hub->RefreshSessionAsync(session);
    if (isSignedIn)
        Become(type);
    co_return isSignedIn;
}

// The player is who the session says, from now on.
void NakamaAuthenticator::Become(AuthTypes type)
{
    if (type == AuthTypes::DEVICE)
        return SetAuthType(type);
    SetAndAddLinkedAuthType(type);
    Preferences::SetText(NakamaConstants::ThirdPartyUserKey, _hub->GetConnection().Session->UserId);
}

Task<> NakamaAuthenticator::Reload(std::string)
{
    return _hub->CloudIOService->ReloadDataAsync();
}

Task<> NakamaAuthenticator::ReloadAndReport(std::string formerUserId, bool wasGuest)
{
    if (formerUserId == _hub->GetUserId() && !IsCopyKept()) // what the player has done meanwhile holds
    {
        if (wasGuest) // and is compared now, as after a time without the server
            co_await Get<NakamaDataManager>()->Init();
        co_return;
    }
    try
    {
        co_await Reload(formerUserId);
    }
    catch (const std::exception& error) // the next start or save settles it
    {
        NakamaLogger::LogFailure(LogParts::Authenticator, "Error loading the account: ", error);
    }
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendSyncId(Common::AnalyticParams::CHANGE_ACCOUNT,
                                                       _hub->GetUserId() + "_" + _hub->GetUsername());
}

Task<> NakamaAuthenticator::LogOutOfThirdPartyServiceAsync(bool saveAndReload)
{
    if (!IsClientSetup())
        co_return;
    const SignInEnding ending{this};
    const std::string formerUserId = GetPlayerId();
    if (saveAndReload)
    {
        const bool isSaved = co_await SaveBeforeLeaving();
        if (!isSaved)
            co_return;
    }
    _authStatus = AuthStatus::LOGGING;
    try
    {
        co_await FindOwner();
        const Session session = co_await SignInWithDevice(_hub->GetConnection().Client);
        const AuthTypes formerType = GetAuthType();
        const bool hasMoved = co_await MoveTo(*session, AuthTypes::DEVICE);
        if (!hasMoved)
            co_return;
        RemoveLoginData(formerType);
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Authenticator, "Error returning to the device's account: ", error);
        co_return;
    }
    if (saveAndReload)
        co_await ReloadAndReport(formerUserId, false);
}

// Deletion

Task<> NakamaAuthenticator::DeleteAccount()
{
    bool isDeleted = false;
    try
    {
        co_await RequestDeletion();
        isDeleted = true;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Authenticator, "Error deleting account: ", error);
    }
    if (!isDeleted)
        isDeleted = co_await HasDeletionArrived();
    if (isDeleted)
    {
        _hub->Logout();
        OnDeleteAccount();
        Deletion::SetStatus(Deletion::DeletionStatus::SUCCESS);
        co_return;
    }
    _authStatus = AuthStatus::NONE;
    Get<NakamaDataManager>()->AllowSaveTasks();
    Deletion::SetStatus(Deletion::DeletionStatus::NONE);
    if (IsDeletionUnclear())
        _hub->ConnectAnew();
}

// The device's own account: one that other devices reach too stays. But where the device's own is another player's, the one
// that is played on goes, and so does one that is no device's own: nobody else could delete it. Whoever isn't signed in to a
// player's account may be anybody.
Task<NakamaAuthenticator::Unwanted> NakamaAuthenticator::FindUnwanted()
{
    if (!IsClientSetup())
        throw std::runtime_error("there is no connection");
    co_await _hub->HandleRefreshExpirationAsync();
    if (IsGuest())
        throw Common::SignInNeeded();
    const NakamaGameConnection played = _hub->GetConnection(); // whoever is signed in by the end may be another one
    const ServerSession own = co_await played.Client->SignInWithDevice(GetDeviceId(), true);
    const ServerAccount account = co_await played.Client->ReadAccount(own);
    if (GetAuthType() == AuthTypes::DEVICE)
    {
        if (account.IsNamed())
            throw Common::SignInNeeded();
        co_return Unwanted{{own}};
    }

    const std::string player = played.Session->UserId;
    const bool isGone = co_await IsGone(played.Client, own, player); // he has deleted it on another device
    const bool hasDevice = !played.Account || played.Account->HasDevice;
    const bool stays = !account.IsNamed() && !isGone && hasDevice;
    Unwanted unwanted;
    if (!account.IsNamed())
        unwanted.Accounts.push_back(own);
    if (!isGone && !stays)
        unwanted.Accounts.push_back(*played.Session);
    unwanted.Effect = {.TakesPlayersAccount = !stays, .BeginsAnew = !account.IsNamed() || account.UserId == player};
    co_return unwanted;
}

Task<Common::DeletionEffect> NakamaAuthenticator::FindDeletionEffect()
{
    const Unwanted unwanted = co_await FindUnwanted();
    co_return unwanted.Effect;
}

Task<> NakamaAuthenticator::RequestDeletion()
{
    const Unwanted unwanted = co_await FindUnwanted();
    if (CopyMark::IsOfAnotherPlayer())
        throw std::runtime_error("the device still holds another player's data");
    if (unwanted.Accounts.empty())
        co_return;
    Preferences::SetText(NakamaConstants::DeletionAskedKey, unwanted.Accounts.back().UserId);
    for (const ServerSession& account : unwanted.Accounts)
        co_await _hub->GetConnection().Client->Call(DELETE_ACCOUNT_RPC, account);
}

bool NakamaAuthenticator::IsDeletionUnclear() const
{
    return Preferences::Has(NakamaConstants::DeletionAskedKey);
}

// The server may have done as it was told though its answer was lost. Where it can't be asked now, the next sign-in finds
// out; see FinishDeletion.
Task<bool> NakamaAuthenticator::HasDeletionArrived()
{
    const std::shared_ptr<GameServer> client = _hub->GetConnection().Client;
    if (!IsDeletionUnclear() || !client)
        co_return false;
    try
    {
        const ServerSession own = co_await client->SignInWithDevice(GetDeviceId(), true); // the former may be gone
        const bool isGone = co_await IsGone(client, own, Preferences::GetText(NakamaConstants::DeletionAskedKey));
        if (!isGone)
            Preferences::Delete(NakamaConstants::DeletionAskedKey);
        co_return isGone;
    }
    catch (const std::exception& error)
    {
        NakamaLogger::LogFailure(LogParts::Authenticator, "It isn't known yet whether the account is deleted: ", error);
    }
    co_return false;
}

Task<bool> NakamaAuthenticator::IsGone(std::shared_ptr<GameServer> client, ServerSession session, std::string account)
{
    const std::vector<std::string> ids = {account};
    const auto known = co_await client->FindAccounts(session, ids);
    co_return known.empty();
}

// What the player has here must not become a new account.
Task<bool> NakamaAuthenticator::FinishDeletion(std::shared_ptr<GameServer> client, ServerSession session)
{
    if (!IsDeletionUnclear())
        co_return false;
    const bool isGone = co_await IsGone(client, session, Preferences::GetText(NakamaConstants::DeletionAskedKey));
    // Meanwhile he may have asked for it again, and wait to be told, or have begun anew.
    if (!isGone || _authStatus == AuthStatus::DELETING || !IsDeletionUnclear())
        co_return false;
    OnDeleteAccount();
    ForgetDeletedPlayer();
    _loginData.clear();
    _linkedAuthTypes.reset();
    SetAndAddLinkedAuthType(AuthTypes::DEVICE);
    co_return true;
}
}
