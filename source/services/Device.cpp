/*
 * Gives the device a lasting random id, derives ids for partners from it, and holds the online
 * state and the latest link. GetId makes the id on first use and keeps it in Secrets, so a reset
 * clears the link, its subscribers and the online state but not the id.
 */
#include "Device.h"

#include "engine/device/Secrets.h"
#include "engine/world/Phases.h"

#include <array>
#include <fmt/format.h>
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <span>
#include <stdexcept>

namespace
{
const std::string IdKey = "device_id";
constexpr std::size_t IdLength = 16; // bytes
bool isOnline = true;
std::string lastLink;
Action<std::string> linkOpened;

std::string ToDigits(std::span<const unsigned char> bytes)
{
    std::string digits;
    // Two digits for each byte, zeros included: 10 becomes "0a", and 16 bytes always make 32
    // digits.
    for (const unsigned char byte : bytes)
        digits += fmt::format("{:02x}", byte);
    return digits;
}

AT_START(Phases::AddReset(
    []
    {
        isOnline = true;
        lastLink.clear();
        linkOpened.Clear();
    }));
}

std::string Device::GetId()
{
    std::string id = Secrets::Get(IdKey);
    if (!id.empty())
        return id;
    // MakeToken throws when there is no randomness, before anything is stored, so a later call can
    // try again.
    id = MakeToken();
    Secrets::Set(IdKey, id);
    return id;
}

std::string Device::GetIdFor(const std::string& partner)
{
    // The partner's name goes into the hash, so changing how it is spelled gives that partner a
    // different id.
    const std::string source = partner + ":" + GetId();
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash{};
    SHA256(reinterpret_cast<const unsigned char*>(source.data()), source.size(), hash.data());
    return ToDigits(std::span(hash).first<IdLength>());
}

std::string Device::MakeToken()
{
    std::array<unsigned char, IdLength> bytes{};
    if (RAND_bytes(bytes.data(), bytes.size()) != 1)
        throw std::runtime_error("The system gives no random numbers");
    return ToDigits(bytes);
}

bool Device::IsOnline()
{
    return isOnline;
}

void Device::SetOnline(bool online)
{
    isOnline = online;
}

Action<std::string>& Device::LinkOpened()
{
    return linkOpened;
}

const std::string& Device::GetLink()
{
    return lastLink;
}

void Device::OpenLink(const std::string& address)
{
    // Stored before the call, so subscribers find the new address in GetLink, and whoever
    // subscribes later can still read it there.
    lastLink = address;
    linkOpened(address);
}
