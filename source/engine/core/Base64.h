#pragma once

#include <string>
#include <string_view>

// Bytes as text, in the usual alphabet with padding, or in the one for addresses and tokens without it.
class Base64
{
public:
    static std::string Encode(std::string_view bytes);
    static std::string EncodeForUrl(std::string_view bytes);
    static std::string DecodeFromUrl(std::string_view text); // empty when it is damaged
};
