#include "EventService.h"

#include "engine/core/JsonTree.h"
#include "engine/world/Phases.h"

namespace
{
constexpr std::size_t LongestMemory = 1000;
std::deque<std::string> sent;

AT_START(Phases::AddReset([] { sent.clear(); }));
}

void EventService::Send(const std::string& service, const std::string& event, const Parameters& parameters)
{
    nlohmann::ordered_json tree = nlohmann::ordered_json::object();
    for (const auto& [key, value] : parameters)
        std::visit([&tree, &name = key](const auto& plain) { tree[name] = plain; }, value);
    // Names of players may hold anything.
    const auto replace = nlohmann::ordered_json::error_handler_t::replace;
    sent.push_back(service + " " + event + " " + tree.dump(-1, ' ', false, replace));
    if (sent.size() > LongestMemory)
        sent.pop_front();
}

const std::deque<std::string>& EventService::GetSent()
{
    return sent;
}
