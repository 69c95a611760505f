#include "FacebookHandler.h"

#include "engine/core/Log.h"
#include "game/backend/CloudServiceHandler.h"
#include "services/Facebook.h"

REGISTER_COMPONENT(FacebookHandler)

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
    if (Common::CloudServiceHandler::Instance && IsLoggedIntoFacebook())
        Common::CloudServiceHandler::Instance->AuthenticationService->SetLoginData(Common::AuthTypes::FACEBOOK,
                                                                                   GetCurrentAccessToken());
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
    const Ref<Common::CloudServiceHandler> cloud = Common::CloudServiceHandler::Instance;
    const AuthTypes type = cloud ? cloud->AuthenticationService->GetAuthType() : AuthTypes::NONE;
    bool isLoggedIn = IsLoggedIntoFacebook() && (type == AuthTypes::FACEBOOK || type == AuthTypes::APPLE);
    if (!isLoggedIn)
        isLoggedIn = co_await Facebook::LogIn();
    if (!isLoggedIn || !cloud)
        co_return isLoggedIn;
    const bool isLinked = co_await cloud->AuthenticationService->TryLinkFacebook(GetCurrentAccessToken(), true);
    if (!isLinked)
        Logout();
    co_return isLinked;
}

Task<> FacebookHandler::HandleLogout()
{
    if (!IsLoggedIntoFacebook())
        co_return;
    if (const Ref<Common::CloudServiceHandler> cloud = Common::CloudServiceHandler::Instance)
        co_await cloud->AuthenticationService->LogOutOfThirdPartyServiceAsync();
    Logout();
}
