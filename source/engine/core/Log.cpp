/*
 * Write prints a line unless quiet, keeps it and tells the listener, all under one lock.
 */
#include "Log.h"

#include <cstdio>
#include <mutex>

namespace
{
constexpr std::size_t KeptLines = 20000;
std::mutex guard; // workers log too
std::vector<Log::Line> lines;
bool quiet = false;
std::function<void(const Log::Line&)> listener;
}

void Log::Write(Level level, std::string text)
{
    const std::lock_guard lock(guard);
    if (!quiet)
    {
        constexpr const char* marks[] = {"", "warning: ", "error: "};
        fmt::print(stderr, "{}{}\n", marks[static_cast<int>(level)], text);
    }
    // At 20000 lines the oldest 10000 go together, so the rest is moved once in 10000 lines, not
    // at each.
    if (lines.size() >= KeptLines)
        lines.erase(lines.begin(), lines.begin() + KeptLines / 2);
    lines.push_back({level, std::move(text)});
    // The lock is still held and can't be taken twice, so a listener that logs would hang.
    if (listener)
        listener(lines.back());
}

const std::vector<Log::Line>& Log::GetLines()
{
    return lines;
}

void Log::Clear()
{
    const std::lock_guard lock(guard);
    lines.clear();
}

void Log::SetQuiet(bool isQuiet)
{
    quiet = isQuiet;
}

void Log::SetListener(std::function<void(const Line&)> newListener)
{
    const std::lock_guard lock(guard);
    listener = std::move(newListener);
}
