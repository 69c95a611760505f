/*
 * Writes bytes as letters of 6 bits each, and reads them back. Both directions push bits in on the
 * right and count those not yet used; what lies above that count is stale and gets masked off.
 */
#include "Base64.h"

#include <cstdint>

namespace
{
constexpr std::string_view Usual = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view ForUrl = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
constexpr int BitsOfLetter = 6;
constexpr int BitsOfByte = 8;

std::string Write(std::string_view bytes, std::string_view letters)
{
    std::string text;
    unsigned bits = 0;
    int count = 0;
    for (const char byte : bytes)
    {
        bits = bits << BitsOfByte | static_cast<std::uint8_t>(byte);
        for (count += BitsOfByte; count >= BitsOfLetter; count -= BitsOfLetter)
            text += letters[bits >> (count - BitsOfLetter) & 0x3f];
    }
    // The last bits are filled up with zeros: "M" is 77, which gives T and leaves 01, then 010000
    // or Q.
    if (count > 0)
        text += letters[bits << (BitsOfLetter - count) & 0x3f];
    return text;
}
}

std::string Base64::Encode(std::string_view bytes)
{
    std::string text = Write(bytes, Usual);
    // The outer % 4 keeps a full group from gaining four signs.
    text.append((4 - text.size() % 4) % 4, '=');
    return text;
}

std::string Base64::EncodeForUrl(std::string_view bytes)
{
    return Write(bytes, ForUrl);
}

std::string Base64::DecodeFromUrl(std::string_view text)
{
    std::string decoded;
    unsigned bits = 0;
    int count = 0;
    for (const char letter : text)
    {
        // Padding is not in this alphabet, so a text with = gives an empty result.
        const std::size_t value = ForUrl.find(letter);
        if (value == std::string_view::npos)
            return "";
        bits = bits << BitsOfLetter | static_cast<unsigned>(value);
        count += BitsOfLetter;
        if (count >= BitsOfByte)
        {
            count -= BitsOfByte;
            decoded += static_cast<char>(bits >> count & 0xff);
        }
    }
    // Fewer than 8 bits left over are dropped: "TQ" holds 12 and gives one byte.
    return decoded;
}
