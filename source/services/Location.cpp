#include "Location.h"

#include "HttpClient.h"
#include "Settings.h"
#include "StandIn.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace
{
StandIn locationService("location");

// Each network interface that is in use, once for each of its addresses.
template <class Visit>
void VisitInterfaces(const Visit& visit)
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return;
    // Frees the system's list even when a visitor throws. The entries end with it, so a visitor
    // has to copy what it wants to keep.
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, &freeifaddrs);
    for (const ifaddrs* one = first; one; one = one->ifa_next)
        if ((one->ifa_flags & IFF_UP) != 0)
            visit(*one);
}

std::string ToText(const sockaddr* address)
{
    // Stays empty for a missing address or another family, and GetOwnAddresses then leaves that
    // entry out.
    char text[INET6_ADDRSTRLEN] = "";
    if (address && address->sa_family == AF_INET)
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(address)->sin_addr, text, sizeof(text));
    else if (address && address->sa_family == AF_INET6)
        inet_ntop(AF_INET6, &reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr, text, sizeof(text));
    return text;
}
}

bool Location::HasVpn()
{
    if (const std::string told = locationService.GetAnswer("vpn"); !told.empty())
        return told == "yes";
    bool found = false;
    VisitInterfaces(
        [&](const ifaddrs& one)
        {
            // "tun0" and "wg0" count, "eth0" doesn't. One match is enough, as found never goes
            // back to false.
            const std::string_view name = one.ifa_name;
            found = found || name.starts_with("tun") || name.starts_with("wg");
        });
    return found;
}

std::vector<std::string> Location::GetOwnAddresses()
{
    if (const std::string told = locationService.GetAnswer("address"); !told.empty())
        return {told};
    std::vector<std::string> addresses;
    VisitInterfaces(
        [&](const ifaddrs& one)
        {
            if (std::string text = ToText(one.ifa_addr); !text.empty())
                addresses.push_back(std::move(text));
        });
    return addresses;
}

Task<std::string> Location::Ask(std::string request)
{
    const std::string address = Settings::Get("location", "Address");
    if (!address.empty())
    {
        HttpRequest question;
        question.Method = "POST";
        question.Address = address;
        question.Body = std::move(request);
        const HttpAnswer answer = co_await HttpClient::Send(std::move(question));
        if (!answer.IsGood())
            throw std::runtime_error(fmt::format("The location service answered with status {}", answer.Status));
        co_return answer.Body;
    }
    const Verdict verdict = co_await locationService.Ask();
    if (!verdict)
        throw std::runtime_error("The location service doesn't answer");
    // The status goes in without quotes, so that JSON reads it as a truth value: with nothing
    // told, the text is {"status":true,"code":""}.
    co_return fmt::format(R"({{"status":{},"code":"{}"}})", locationService.GetAnswer("status", "true"),
                          locationService.GetAnswer("code"));
}
