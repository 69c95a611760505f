#pragma once

#include <fmt/core.h>
#include <functional>
#include <string>
#include <vector>

// The game's log: on standard error, and kept for the playtester and the debug panel.
class Log
{
public:
    enum class Level
    {
        Info,
        Warning,
        Error
    };
    struct Line
    {
        Level How;
        std::string Text;
    };

    template <class... Arguments>
    static void Info(fmt::format_string<Arguments...> text, Arguments&&... arguments)
    {
        Write(Level::Info, fmt::format(text, std::forward<Arguments>(arguments)...));
    }
    template <class... Arguments>
    static void Warning(fmt::format_string<Arguments...> text, Arguments&&... arguments)
    {
        Write(Level::Warning, fmt::format(text, std::forward<Arguments>(arguments)...));
    }
    template <class... Arguments>
    static void Error(fmt::format_string<Arguments...> text, Arguments&&... arguments)
    {
        Write(Level::Error, fmt::format(text, std::forward<Arguments>(arguments)...));
    }

    static void Write(Level level, std::string text);
    static const std::vector<Line>& GetLines(); // the newest thousands
    static void Clear();
    static void SetQuiet(bool quiet);                                   // keeps lines without printing them
    static void SetListener(std::function<void(const Line&)> listener); // is told of each line; must not log itself
};
