/*
 * Finds the address under which the device is seen from outside, and tells such addresses from
 * those of inner networks. GetExternalIPAddress looks through the device's own addresses, while
 * WebRequestExternalIPAddress asks web pages one after the other. Both answer with an empty text
 * when they find nothing.
 */
#include "ExternalAddress.h"

#include "engine/core/Log.h"
#include "services/HttpClient.h"
#include "services/Location.h"

#include <arpa/inet.h>
#include <cstring>

namespace
{
// Addresses of home networks and the like: the first `Bits` of an IPv4 address.
struct Network
{
    // Kept in the host's byte order, as At builds it, with the first part of the address in the
    // top byte.
    std::uint32_t Start;
    int Bits;
};
// At(192, 168) gives 0xC0A80000; parts left out are 0.
constexpr std::uint32_t At(std::uint32_t a, std::uint32_t b = 0, std::uint32_t c = 0)
{
    return a << 24 | b << 16 | c << 8;
}
// Bits must stay between 1 and 32, because IsExternal shifts by 32 less Bits and a shift by 32 is
// undefined.
constexpr Network InnerNetworks[] = {{At(0), 8},
                                     {At(10), 8},
                                     {At(127), 8},
                                     {At(169, 254), 16},
                                     {At(172, 16), 12},
                                     {At(192, 168), 16},
                                     {At(192, 0, 0), 24},
                                     {At(198, 18), 16},
                                     {At(192, 0, 2), 24},
                                     {At(198, 51, 100), 24},
                                     {At(203, 0, 113), 24},
                                     {At(233, 252), 16},
                                     {At(100, 64), 10}};

bool IsExternal(const in_addr& address)
{
    // The address comes in network order; without the conversion the shift below would compare the
    // wrong bytes on a little-endian device.
    const std::uint32_t number = ntohl(address.s_addr);
    return std::ranges::none_of(InnerNetworks, [&](const Network& network)
                                { return (number ^ network.Start) >> (32 - network.Bits) == 0; });
}

bool IsExternal(const in6_addr& address)
{
    if (IN6_IS_ADDR_V4MAPPED(&address))
    {
        in_addr mapped{};
        std::memcpy(&mapped, address.s6_addr + 12, sizeof(mapped));
        return IsExternal(mapped);
    }
    // The mask ignores the lowest bit, so first bytes of both 0xfc and 0xfd count as local.
    const bool isLocal =
        (address.s6_addr[0] & 0xfe) == 0xfc || IN6_IS_ADDR_LINKLOCAL(&address) || IN6_IS_ADDR_SITELOCAL(&address);
    return !isLocal && !IN6_IS_ADDR_LOOPBACK(&address) && !IN6_IS_ADDR_UNSPECIFIED(&address);
}

// As everybody writes it; empty when it is none.
std::string ToCanonical(const std::string& text)
{
    // The length for IPv6 also holds any IPv4 address.
    char canonical[INET6_ADDRSTRLEN] = "";
    in6_addr bytes{}; // room for both kinds
    for (const int family : {AF_INET, AF_INET6})
        if (inet_pton(family, text.c_str(), &bytes) == 1)
            return inet_ntop(family, &bytes, canonical, sizeof(canonical));
    return "";
}
}

// Tries the text as IPv4 first, then as IPv6; what is neither is not external.
bool ExternalAddress::IsExternalIPAddress(const std::string& ip)
{
    in_addr four{};
    in6_addr six{};
    if (inet_pton(AF_INET, ip.c_str(), &four) == 1)
        return IsExternal(four);
    return inet_pton(AF_INET6, ip.c_str(), &six) == 1 && IsExternal(six);
}

std::string ExternalAddress::GetExternalIPAddress()
{
    const std::vector<std::string> all = Location::GetOwnAddresses();
    // The first external address in the list's order wins. Behind a home router there is often
    // none, and the web request is the other way to learn it.
    const auto found = std::ranges::find_if(all, IsExternalIPAddress);
    return found == all.end() ? "" : *found;
}

// The endpoints are tried in order until one gives an address. They are taken by value because the
// coroutine may still be waiting after the caller's own list is gone.
Task<std::string> ExternalAddress::WebRequestExternalIPAddress(std::vector<std::string> endpoints)
{
    constexpr double Patience = 3;
    constexpr std::size_t LongestAnswer = 1024;
    for (const std::string& endpoint : endpoints)
    {
        HttpRequest request;
        request.Address = endpoint;
        // The limit holds for each request, so the longest wait grows with the number of
        // endpoints.
        request.Limit = Patience;
        request.LongestAnswer = LongestAnswer;
        try
        {
            HttpAnswer answer = co_await HttpClient::Send(std::move(request));
            // Such pages often end their answer with a line break, which inet_pton would reject.
            std::erase(answer.Body, '\n');
            std::string address = answer.IsGood() ? ToCanonical(answer.Body) : "";
            if (!address.empty())
                co_return address;
        }
        catch (const std::exception& error)
        {
            // One page that fails only costs its turn; the loop goes on to the next.
            Log::Warning("A page that tells the device's address doesn't answer: {}", error.what());
        }
    }
    co_return "";
}
