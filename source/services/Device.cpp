#include "Device.h"

#include "engine/device/Secrets.h"
#include "engine/world/Phases.h"

#include <array>
#include <fmt/format.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace
{
const std::string IdKey = "device_id";
bool isOnline = true;
std::string lastLink;
Action<std::string> linkOpened;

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
    id = MakeToken();
    Secrets::Set(IdKey, id);
    return id;
}

std::string Device::MakeToken()
{
    std::array<unsigned char, 16> bytes{};
    if (RAND_bytes(bytes.data(), bytes.size()) != 1)
        throw std::runtime_error("The system gives no random numbers");
    std::string token;
    for (const unsigned char byte : bytes)
        token += fmt::format("{:02x}", byte);
    return token;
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
    lastLink = address;
    linkOpened(address);
}
