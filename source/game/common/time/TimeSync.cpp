/*
 * Keeps a clock that takes the device's time once and then runs on by the engine's real time.
 * OnCreated fixes the starting moment and, where a time server is set, asks it; the reply becomes
 * the offset that ServerSyncedTime adds. After a failed request the offset stays as it was and
 * DidSyncTime stays false.
 */
#include "TimeSync.h"

#include "LocalClock.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "services/TimeServer.h"

#include <regex>

REGISTER_COMPONENT(TimeSync)

namespace
{
// The reply is a line feed, a day number, and then "25-03-01 13:45:07 ..."
DateTime ReadDaytime(const std::string& reply)
{
    // A line feed, five digits of the day number and a space make 7; "25-03-01 13:45:07" has 17
    // letters.
    constexpr std::size_t start = 7;
    constexpr std::size_t length = 17;
    if (reply.size() < start + length)
        throw std::runtime_error("the reply is too short");
    const auto part = [&](std::size_t place, std::size_t count = 2) { return reply.substr(start + place, count); };
    // The last part starts with the space before the hour, so the format has none there:
    // "03/01/2025 13:45:07".
    const auto time = DateTime::FromText(fmt::format("{}/{}/20{}{}", part(3), part(6), part(0), part(8, 9)));
    if (!time || reply[start + 2] != '-' || reply[start + 5] != '-')
        throw std::runtime_error("the reply holds no time");
    return *time;
}
}

DateTime TimeSync::DeviceTime() const
{
    return _deviceTimeAtStartup + TimeSpan::FromSeconds(Clock::GetRealTime());
}

DateTime TimeSync::LocalTime() const
{
    const DateTime now = ServerSyncedTime();
    return now + LocalClock::GetOffset(now);
}

bool TimeSync::IsValidTime(const std::string& text)
{
    static const std::regex form(R"((\d\d)/(\d\d)/(\d{4}) (0?[1-9]|1[0-2]):(\d\d) [AP]M)", std::regex::icase);
    std::smatch part;
    // The expression has already checked the hour, so 00 stands in for it; the date and the
    // minutes are left to FromText.
    return text.empty() || (std::regex_match(text, part, form) &&
                            DateTime::FromText(fmt::format("{}/{}/{} 00:{}:00", part[2].str(), part[1].str(),
                                                           part[3].str(), part[5].str())));
}

std::string TimeSync::FormatTime(DateTime time)
{
    const DateTime::Parts parts = time.GetParts();
    return fmt::format("{:02}/{:02}/{:04} {}:{:02} {}", parts.Day, parts.Month, parts.Year, (parts.Hour + 11) % 12 + 1,
                       parts.Minute, parts.Hour < 12 ? "AM" : "PM");
}

void TimeSync::OnCreated()
{
    if (Instance)
        return;
    Instance = this;
    GetObject().MakePersistent();
    // DeviceTime adds the real time again, so what has passed is taken off: at 12:00:10, after 10
    // seconds, this is 12:00:00.
    _deviceTimeAtStartup = Clock::GetUtcNow() - TimeSpan::FromSeconds(Clock::GetRealTime());
    if (_skipTimeSync || !TimeServer::IsConfigured())
        _didSyncTime = true;
    else
        Synchronise();
}

Task<> TimeSync::Synchronise()
{
    DateTime serverTime;
    try
    {
        const std::string reply = co_await TimeServer::Ask();
        serverTime = ReadDaytime(reply);
        // DeviceTime is read after the wait, so the time that the request took doesn't count as a
        // difference between the clocks.
        _serverTimeOffset = serverTime - DeviceTime();
        _didSyncTime = true;
    }
    catch (const std::exception& error)
    {
        Log::Error("<color=blue>[TimeSync]</color> Failed to get server time, reason: {}", error.what());
    }
    Log::Info("<color=blue>[TimeSync]</color> Server Time: {} Current Device Time: {}, Offset: {}s",
              serverTime.ToText(), DeviceTime().ToText(), _serverTimeOffset.TotalSeconds());
}
