/*
 * Reads where the loyalty programme is found and picks who answers a request. LoginAddress and
 * ApiAddress fall back to NoAddress, which Send recognises at the start of a request's address and
 * hands to LocalLoyaltyServer, so callers build their addresses the same way in both cases. Other
 * requests go out through HttpClient once IsSafe has accepted their address.
 */
#include "LoyaltyServer.h"

#include "LocalLoyaltyServer.h"
#include "Settings.h"

#include <SDL.h>

namespace
{
const std::string NoAddress = "https://loyalty.invalid/";

std::string ReadAddress(const char* key, const std::string& fallback)
{
    // An address ending in "/v1" comes back ending in "/v1/". An empty one stays empty, which is
    // how GetWebsite says that it knows none.
    std::string address = Settings::Get("loyalty", key, fallback);
    if (!address.empty() && !address.ends_with('/'))
        address += '/';
    return address;
}

bool IsSafe(const std::string& address)
{
    // The closing colon means that a local address has to name its port.
    return address.starts_with("https://") || address.starts_with("http://127.0.0.1:") ||
           address.starts_with("http://localhost:");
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

bool LoyaltyServer::HasMailbox()
{
    return !Settings::HasAddress("loyalty") && !LocalLoyaltyServer::GetMailbox().empty();
}

void LoyaltyServer::OpenMailbox()
{
    if (!HasMailbox() || SDL_WasInit(SDL_INIT_VIDEO) == 0)
        return;
    std::string address = "file://";
    // Each part is escaped by itself, so that the slashes between them stay slashes.
    for (const auto& part : LocalLoyaltyServer::GetMailbox().relative_path())
        address += "/" + HttpClient::Escape(part.string());
    SDL_OpenURL(address.c_str());
}

Task<HttpAnswer> LoyaltyServer::Send(HttpRequest request)
{
    if (request.Address.starts_with(NoAddress))
    {
        // Has to be cut out before the request is moved away.
        std::string path = request.Address.substr(NoAddress.size());
        return LocalLoyaltyServer::Send(std::move(request), std::move(path));
    }
    if (!IsSafe(request.Address))
        throw std::runtime_error("The address of the loyalty programme is not a safe one");
    return HttpClient::Send(std::move(request));
}
