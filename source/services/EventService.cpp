/*
 * Turns each report into one line of text and keeps the newest 1000 in memory, unless KeepNone was
 * called.
 */
#include "EventService.h"

#include "engine/core/Json.h"
#include "engine/world/Phases.h"

namespace
{
constexpr std::size_t LongestMemory = 1000;
std::deque<std::string> sent;
// A reset empties the list but doesn't turn this on again.
bool keepsReports = true;

AT_START(Phases::AddReset([] { sent.clear(); }));
}

void EventService::Send(const std::string& service, const std::string& event, const Parameters& parameters)
{
    if (!keepsReports)
        return;
    std::string line = service + " " + event + " {";
    for (const auto& [key, value] : parameters)
    {
        // Only the first parameter finds the opening brace at the end, because no value written
        // here ends in one; the others get a comma in front.
        line += (line.back() == '{' ? "" : ",") + Json::Write(key) + ":";
        std::visit([&line](const auto& plain) { line += Json::Write(plain); }, value);
    }
    sent.push_back(line + "}");
    if (sent.size() > LongestMemory)
        sent.pop_front();
}

const std::deque<std::string>& EventService::GetSent()
{
    return sent;
}

void EventService::KeepNone()
{
    keepsReports = false;
}
