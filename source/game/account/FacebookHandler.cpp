/*
 * Starts the Facebook service, logs the player in and out, and ties the Facebook login to the
 * game's account. HandleLogin makes sure that the service is up, asks for a login where the
 * present one won't do, and leaves the linking to TryAuthenticate. HandleLogout leaves the account
 * first and Facebook after it. The account service may be absent, in which case the login and
 * logout paths go back to the title scene.
 */
#include "FacebookHandler.h"

#include "engine/core/Log.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "services/Facebook.h"

REGISTER_COMPONENT(FacebookHandler)

using Common::AuthTypes;
using LoginStatus = SignInWithStatusDialogsController::LoginStatus;

namespace
{
void ShowFacebookStatus(LoginStatus status)
{
    if (ZQTInstantiatedPopupDialogController::Instance)
        ZQTInstantiatedPopupDialogController::Instance->InstantiateSignInWithFacebookDialog(status);
}

void StartAgain()
{
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::TitleScene));
}
}

void FacebookHandler::OnCreated()
{
    // Keeps the handler through scene changes, so it still hears of pauses after the title.
    GetObject().MakePersistent();
}

void FacebookHandler::Initialize()
{
    Log::Info("FACEBOOK> Initializing...");
    Start();
}

void FacebookHandler::OnPaused(bool isPaused)
{
    // Goes on only when the game comes back after a start that ended without success; one still
    // under way has _completedInit false.
    if (isPaused || !_completedInit || IsInitialized())
        return;
    // Lowered first, so that another pause and return during the new attempt doesn't begin a
    // second one.
    _completedInit = false;
    Initialize();
}

// Whoever was logged in still is, and the game's server may ask for the token.
Task<> FacebookHandler::Start()
{
    // The component may be destroyed during the wait, so its field is touched only if the
    // reference still holds. What follows uses static functions and needs no instance.
    const Ref<FacebookHandler> self = this;
    co_await Facebook::Start();
    if (self)
        _completedInit = true;
    if (Common::CloudServiceHandler::GetAccounts() && IsLoggedIntoFacebook())
        Common::CloudServiceHandler::GetAccounts()->SetLoginData(AuthTypes::FACEBOOK, GetCurrentAccessToken());
}

bool FacebookHandler::IsInitialized()
{
    return Facebook::IsInitialized();
}

bool FacebookHandler::IsLoggedIntoFacebook()
{
    return !GetCurrentAccessToken().empty();
}

std::string FacebookHandler::GetCurrentAccessToken()
{
    return Facebook::GetAccessToken();
}

bool FacebookHandler::CanLogOut()
{
    const Common::IAuthenticationService* accounts = Common::CloudServiceHandler::GetAccounts();
    // The second case covers a Facebook account that has fallen back to guest: it can be left even
    // without a token.
    return IsLoggedIntoFacebook() ||
           (accounts && accounts->GetAuthType() == AuthTypes::FACEBOOK && accounts->IsGuest());
}

void FacebookHandler::Logout()
{
    Facebook::LogOut();
}

Task<> FacebookHandler::HandleLogin()
{
    const Common::IAuthenticationService* accounts = Common::CloudServiceHandler::GetAccounts();
    const AuthTypes type = accounts ? accounts->GetAuthType() : AuthTypes::NONE;
    const bool isGuest = accounts && accounts->IsGuest(); // perhaps because the login is too old
    ShowFacebookStatus(LoginStatus::LoggingIn);
    // First tells whether the service is up, and after LogIn whether the player got through.
    bool isLoggedIn = IsInitialized();
    if (!isLoggedIn) // it didn't answer when the game started
    {
        const Verdict start = co_await Facebook::Start();
        isLoggedIn = static_cast<bool>(start);
    }
    // A present token is reused only by a FACEBOOK or APPLE account that isn't a guest. With a
    // token but type DEVICE, the player is asked to log in again.
    if (!isLoggedIn || !IsLoggedIntoFacebook() || isGuest || (type != AuthTypes::FACEBOOK && type != AuthTypes::APPLE))
    {
        Log::Info("FACEBOOK> Not logged in, trying to login");
        // Skipped when the service didn't start, which then ends in the same failure dialog as a
        // refused login.
        if (isLoggedIn)
            isLoggedIn = co_await Facebook::LogIn();
        if (!isLoggedIn)
        {
            Log::Info("FACEBOOK> User cancelled login");
            ShowFacebookStatus(LoginStatus::LoginFail);
            co_return;
        }
    }
    co_await TryAuthenticate();
}

Task<> FacebookHandler::TryAuthenticate()
{
    if (!Common::CloudServiceHandler::GetAccounts())
    {
        StartAgain();
        co_return;
    }
    // An exception leaves this false and is treated like a refused link.
    bool isLinked = false;
    try
    {
        isLinked = co_await Common::CloudServiceHandler::GetAccounts()->TryLinkFacebook(GetCurrentAccessToken(), true);
    }
    catch (const std::exception& error)
    {
        Log::Warning("FACEBOOK> The account could not be linked: {}", error.what());
    }
    // Otherwise IsLoggedIntoFacebook would stay true beside an account that has no such link.
    if (!isLinked && !Common::CloudServiceHandler::GetAccounts()->IsGuest()) // a guest's next start tries it again
        Logout();
    ShowFacebookStatus(isLinked ? LoginStatus::LoginSuccess : LoginStatus::LoginFail);
}

Task<> FacebookHandler::HandleLogout()
{
    if (!CanLogOut())
        co_return;
    if (Common::CloudServiceHandler::GetAccounts())
    {
        ShowFacebookStatus(LoginStatus::LoggingIn);
        co_await Common::CloudServiceHandler::GetAccounts()->LogOutOfThirdPartyServiceAsync();
        // The player stays where the server has not got all of his progress.
        if (Common::CloudServiceHandler::GetAccounts()->GetAuthType() != AuthTypes::DEVICE)
        {
            ShowFacebookStatus(LoginStatus::SignOutFail);
            co_return;
        }
        ShowFacebookStatus(LoginStatus::LogoutSuccess);
    }
    Logout();
    Log::Info("FACEBOOK> Logged out");
    // With no account service there was no dialog above, and the title scene is loaded instead.
    if (!Common::CloudServiceHandler::GetAccounts())
        StartAgain();
}
