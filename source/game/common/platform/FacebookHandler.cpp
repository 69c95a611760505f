#include "FacebookHandler.h"

#include "engine/core/Log.h"
#include "services/Facebook.h"

REGISTER_COMPONENT(FacebookHandler)

void FacebookHandler::OnCreated()
{
    GetObject().MakePersistent();
}

void FacebookHandler::Initialize()
{
    Log::Info("FACEBOOK> Initializing...");
    Facebook::Start();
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
