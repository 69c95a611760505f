/*
 * Ties the Facebook login to the player's account in the game. HandleLogin gets a token if need be
 * and passes on to TryAuthenticate, which links it to the account; HandleLogout goes the other
 * way, the account first and Facebook last. The token is asked of the service each time and not
 * stored here. Status dialogs tell the player how it went, but without an account service the
 * title scene is loaded instead.
 */
#include "FacebookHandler.h"

#include "engine/core/Log.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "services/Facebook.h"

REGISTER_COMPONENT(FacebookHandler)

using Common::AuthTypes;
using LoginStatus = SignInWithStatusDialogsController::LoginStatus;

namespace
{
Common::IAuthenticationService* Accounts()
{
    return Common::CloudServiceHandler::Instance ? Common::CloudServiceHandler::Instance->AuthenticationService
                                                 : nullptr;
}

void ShowStatus(LoginStatus status)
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
    GetObject().MakePersistent();
}

void FacebookHandler::Initialize()
{
    Log::Info("FACEBOOK> Initializing...");
    // Not waited for, so this returns while the service may still be starting; IsInitialized tells
    // when it is ready.
    Start();
}

// Whoever was logged in still is, and the game's server may ask for the token.
Task<> FacebookHandler::Start()
{
    co_await Facebook::Start();
    if (Accounts() && IsLoggedIntoFacebook())
        Accounts()->SetLoginData(AuthTypes::FACEBOOK, GetCurrentAccessToken());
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

void FacebookHandler::Logout()
{
    Facebook::LogOut();
}

Task<> FacebookHandler::HandleLogin()
{
    const AuthTypes type = Accounts() ? Accounts()->GetAuthType() : AuthTypes::NONE;
    ShowStatus(LoginStatus::LoggingIn);
    // A token alone isn't enough to skip the login: an account of type DEVICE, or no account
    // service at all, still leads through it.
    if (!IsLoggedIntoFacebook() || (type != AuthTypes::FACEBOOK && type != AuthTypes::APPLE))
    {
        Log::Info("FACEBOOK> Not logged in, trying to login");
        const bool isLoggedIn = co_await Facebook::LogIn();
        if (!isLoggedIn)
        {
            Log::Info("FACEBOOK> User cancelled login");
            ShowStatus(LoginStatus::LoginFail);
            co_return;
        }
    }
    co_await TryAuthenticate();
}

Task<> FacebookHandler::TryAuthenticate()
{
    if (!Accounts())
    {
        StartAgain();
        co_return;
    }
    // Stays false when linking throws, so an error and a refusal end alike.
    bool isLinked = false;
    try
    {
        isLinked = co_await Accounts()->TryLinkFacebook(GetCurrentAccessToken(), true);
    }
    catch (const std::exception& error)
    {
        Log::Warning("FACEBOOK> The account could not be linked: {}", error.what());
    }
    // Without this the token would remain, IsLoggedIntoFacebook would stay true, and Start could
    // hand over a token that was never linked.
    if (!isLinked)
        Logout();
    ShowStatus(isLinked ? LoginStatus::LoginSuccess : LoginStatus::LoginFail);
}

Task<> FacebookHandler::HandleLogout()
{
    if (!IsLoggedIntoFacebook())
        co_return;
    if (Accounts())
    {
        ShowStatus(LoginStatus::LoggingIn);
        // The account comes before the Facebook logout below, so that the token is still there if
        // this fails and the player remains logged in.
        co_await Accounts()->LogOutOfThirdPartyServiceAsync();
        // The player stays where the server has not got all of his progress.
        if (Accounts()->GetAuthType() != AuthTypes::DEVICE)
        {
            ShowStatus(LoginStatus::SignOutFail);
            co_return;
        }
        ShowStatus(LoginStatus::LogoutSuccess);
    }
    Logout();
    Log::Info("FACEBOOK> Logged out");
    if (!Accounts())
        StartAgain();
}
