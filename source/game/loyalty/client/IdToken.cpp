/*
 * Reads the member's account number and mail address from an id token if its issuer, audience and
 * expiry fit; otherwise it returns nothing.
 */
#include "IdToken.h"

#include "engine/core/Base64.h"
#include "engine/core/JsonTree.h"
#include "engine/world/Clock.h"
#include "services/LoyaltyServer.h"

using Json::Tree;

namespace
{
// The audience of a JWT may be one string or a list of them.
bool Names(const Tree& audience, const std::string& client)
{
    return audience == client ||
           (audience.is_array() && std::ranges::any_of(audience, [&](const Tree& one) { return one == client; }));
}

std::string TextOf(const Tree& claims, const char* key)
{
    const auto found = claims.find(key);
    return found && found->is_string() ? found->get<std::string>() : "";
}
}

namespace ZQ_Lumiscape
{
std::optional<TokenDecoder> TokenDecoder::Read(const std::string& token)
{
    const std::size_t first = token.find('.');
    const std::size_t last = token.rfind('.');
    // Equal for a token with one dot, or with none, where both searches give npos. For "a.b.c"
    // they are 1 and 3, and "b" is decoded.
    if (first == last)
        return {};
    const Tree claims =
        Json::TryParse(Base64::DecodeFromUrl(std::string_view(token).substr(first + 1, last - first - 1)));
    if (!claims.is_object() || !claims.contains("aud") || !claims.contains("exp") || !claims["exp"].is_number())
        return {};
    const std::string issuer = LoyaltyServer::GetIssuer();
    // With no issuer configured every token is refused; otherwise one that names no issuer would
    // match the empty text.
    const bool isOurs =
        !issuer.empty() && TextOf(claims, "iss") == issuer && Names(claims["aud"], LoyaltyServer::ClientId);
    if (!isOurs || DateTime::FromUnixSeconds(claims["exp"].get<double>()) <= Clock::GetUtcNow())
        return {};
    return TokenDecoder{TextOf(claims, "account_no"), TextOf(claims, "email")};
}
}
