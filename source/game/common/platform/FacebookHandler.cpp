#include "FacebookHandler.h"

#include "engine/core/Log.h"
#include "game/backend/CloudServiceHandler.h"
#include "services/Facebook.h"

REGISTER_COMPONENT(FacebookHandler)

namespace
{
Common::IAuthenticationService* Accounts()
{
    return Common::CloudServiceHandler::Instance ? Common::CloudServiceHandler::Instance->AuthenticationService
                                                 : nullptr;
}
}

void FacebookHandler::OnCreated()
{
    GetObject().MakePersistent();
}

void FacebookHandler::Initialize()
{
    Log::Info("FACEBOOK> Initializing...");
    Start();
}

// Whoever was logged in still is, and the game's server may ask for the token.
Task<> FacebookHandler::Start()
{
    co_await Facebook::Start();
    if (Accounts() && IsLoggedIntoFacebook())
        Accounts()->SetLoginData(Common::AuthTypes::FACEBOOK, GetCurrentAccessToken());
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

Task<bool> FacebookHandler::HandleLogin()
{
    using Common::AuthTypes;
    const AuthTypes type = Accounts() ? Accounts()->GetAuthType() : AuthTypes::NONE;
    bool isLoggedIn = IsLoggedIntoFacebook() && (type == AuthTypes::FACEBOOK || type == AuthTypes::APPLE);
    if (!isLoggedIn)
        isLoggedIn = co_await Facebook::LogIn();
    if (!isLoggedIn || !Accounts())
        co_return isLoggedIn;
    const bool isLinked = co_await Accounts()->TryLinkFacebook(GetCurrentAccessToken(), true);
    if (!isLinked)
        Logout();
    co_return isLinked;
}

Task<> FacebookHandler::HandleLogout()
{
    if (!IsLoggedIntoFacebook())
        co_return;
    if (Accounts())
        co_await Accounts()->LogOutOfThirdPartyServiceAsync();
    Logout();
}
