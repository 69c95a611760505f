#include "LoyaltyServer.h"

#include "Settings.h"

namespace
{
const std::string NoAddress = "https://loyalty.invalid/";

std::string ReadAddress(const char* key, const std::string& fallback)
{
    std::string address = Settings::Get("loyalty", key, fallback);
    if (!address.empty() && !address.ends_with('/'))
        address += '/';
    return address;
}
}

std::string LoyaltyServer::GetLoginAddress()
{
    return ReadAddress("LoginAddress", NoAddress);
}
std::string LoyaltyServer::GetApiAddress()
{
    return ReadAddress("ApiAddress", NoAddress);
}
std::string LoyaltyServer::GetClientKey()
{
    return Settings::Get("loyalty", "ClientKey");
}
std::string LoyaltyServer::GetIssuer()
{
    return Settings::Get("loyalty", "Issuer", NoAddress);
}
std::string LoyaltyServer::GetWebsite()
{
    return ReadAddress("Website", "");
}
Task<HttpAnswer> LoyaltyServer::Send(HttpRequest request)
{
    return HttpClient::Send(std::move(request));
}
bool LoyaltyServer::HasMailbox()
{
    return GetLoginAddress() == NoAddress;
}
void LoyaltyServer::OpenMailbox() {}
