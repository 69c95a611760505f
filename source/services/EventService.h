#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// The services that take reports on how the game is played. Nothing leaves the device: the newest reports are kept for
// whoever tests the game, and players have none.
class EventService
{
public:
    using Value = std::variant<std::string, std::int64_t, double, bool>;
    using Parameters = std::vector<std::pair<std::string, Value>>;

    static void Send(const std::string& service, const std::string& event, const Parameters& parameters);
    // One line each: firebase level_start {"game_mode":"Match3","level_index":12}
    static const std::deque<std::string>& GetSent();
    static void KeepNone();
};
