#include "Device.h"

#include "engine/Phases.h"

namespace
{
bool isOnline = true;
std::string lastLink;
Action<std::string> linkOpened;

[[maybe_unused]] const bool resets = Phases::AddReset(
    []
    {
        isOnline = true;
        lastLink.clear();
        linkOpened.Clear();
    });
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
