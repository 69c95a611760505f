#pragma once

#include <optional>
#include <string>

namespace ZQ_Lumiscape
{
// Who a member's ID token says he is.
struct TokenDecoder
{
    std::string account_no;
    std::string email;

    // None for a token of another issuer, for another game, or out of date. That it came straight from the partner over a
    // safe connection stands for its signature.
    static std::optional<TokenDecoder> Read(const std::string& token);
};
}
