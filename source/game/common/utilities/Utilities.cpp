#include "Utilities.h"

#include <array>
#include <fmt/format.h>
#include <openssl/evp.h>

std::string Utilities::CalculateMD5Hash(const std::string& input)
{
    std::array<unsigned char, 16> digest{};
    EVP_Digest(input.data(), input.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string digits;
    for (const unsigned char byte : digest)
        digits += fmt::format("{:02x}", byte);
    return digits;
}
