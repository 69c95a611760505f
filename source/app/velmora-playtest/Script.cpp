#include "Script.h"

#include <fmt/format.h>

Script::Script(Conditions conditions, std::vector<std::string> standing)
    : _conditions(std::move(conditions)), _standing(std::move(standing))
{
}

std::string Script::Play(std::istream& lines)
{
    if (const std::string failure = StartGame(); !failure.empty())
        return "start: " + failure;
    int number = 0;
    for (std::string line; std::getline(lines, line);)
    {
        ++number;
        if (const std::string failure = PlayLine(line); !failure.empty())
            return fmt::format("{}: {}\n    {}", number, line, failure);
    }
    const std::string failure = _game.Quit().Failure;
    return failure.empty() ? "" : "end: " + failure;
}

std::string Script::PlayLine(const std::string& line)
{
    const std::size_t begin = std::min(line.size(), line.find_first_not_of(" \t"));
    const std::string word = line.substr(begin, line.find_first_of(" \t\r#", begin) - begin);
    if (word == "kill")
        _game.Kill();
    else if (word == "restart")
    {
        const Reply reply = _game.Quit();
        if (!reply.Failure.empty())
            return reply.Failure;
        _conditions.Utc = {reply.UtcTicks};
    }
    else
    {
        if (word == "allow" || word == "service" || word == "network")
            _standing.push_back(line);
        return Tell(line);
    }
    ++_conditions.Seed; // the next game has other luck
    return StartGame();
}

std::string Script::Tell(const std::string& line)
{
    const Reply reply = _game.Execute(line);
    for (const std::string& text : reply.Printed)
        fmt::print("{}\n", text);
    std::fflush(stdout);
    _conditions.Utc = {reply.UtcTicks};
    return reply.Failure;
}

std::string Script::StartGame()
{
    if (std::string failure = _game.Start(_conditions).Failure; !failure.empty())
        return failure;
    for (const std::string& line : _standing)
        if (std::string failure = Tell(line); !failure.empty())
            return failure;
    return "";
}
