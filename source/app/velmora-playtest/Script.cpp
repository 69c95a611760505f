/*
 * Runs a script against a game in a process of its own and reports the first failure; an empty
 * string means success throughout. Lines are read one by one: a repeat collects its body and sends
 * it through the same reading again, kill and restart replace the game, and the rest is told to
 * the running one. The conditions carry time and luck from one game to the next, and the standing
 * lines are told again after every start.
 */
#include "Script.h"

#include <fmt/format.h>
#include <sstream>

namespace
{
// Whatever follows a # is cut off, so a blank line or a mere remark gives an empty word.
std::string FirstWord(const std::string& line)
{
    std::string word;
    std::istringstream(line.substr(0, line.find('#'))) >> word;
    return word;
}
}

Script::Script(Conditions conditions, std::vector<std::string> standing)
    : _conditions(std::move(conditions)), _standing(std::move(standing))
{
}

std::string Script::Play(std::istream& lines)
{
    if (const std::string failure = StartGame(); !failure.empty())
        return "start: " + failure;
    int number = 0;
    if (std::string failure = PlayLines(lines, number); !failure.empty())
        return failure;
    const std::string failure = _game.Quit().Failure;
    return failure.empty() ? "" : "end: " + failure;
}

std::string Script::PlayLines(std::istream& lines, int& number)
{
    for (std::string line; std::getline(lines, line);)
    {
        ++number;
        const std::string failure = FirstWord(line) == "repeat" ? Repeat(line, lines, number) : PlayLine(line);
        // A line break marks a failure that a repeated part has already given its number and line;
        // it is passed on as it is.
        if (!failure.empty())
            return failure.find('\n') == std::string::npos ? fmt::format("{}: {}\n    {}", number, line, failure)
                                                           : failure;
    }
    return "";
}

std::string Script::Repeat(const std::string& head, std::istream& lines, int& number)
{
    int times = 0;
    if (std::sscanf(head.c_str(), " repeat %d", &times) != 1 || times < 1)
        return "it is written: repeat TIMES, and ends with a line: again";
    std::string body;
    const int first = number;
    for (std::string line; std::getline(lines, line) && FirstWord(line) != "again";)
        body += line + '\n';
    for (int time = 0; time < times; ++time)
    {
        std::istringstream part(body);
        number = first;
        if (std::string failure = PlayLines(part, number); !failure.empty())
            return failure;
    }
    // For the line "again", which was read but isn't in the body.
    ++number;
    return "";
}

std::string Script::PlayLine(const std::string& line)
{
    const std::string word = FirstWord(line);
    // A killed game sends no last reply, so the next one starts at the time that the last told
    // line left.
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
    // Told directly and not through PlayLine, which would add to the list while it is walked
    // through.
    for (const std::string& line : _standing)
        if (std::string failure = Tell(line); !failure.empty())
            return failure;
    return "";
}
