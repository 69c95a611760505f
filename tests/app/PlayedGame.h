/*
 * Starts the playtester as a child process and talks with it over two pipes: one feeds its
 * standard input, the other brings back its output and errors. Tell, Ask, Count and Shows all go
 * through Send, which writes a line and then reads until an end mark returns, so each answer
 * belongs to the line just sent. Tell also keeps its line in Story, while questions leave no trace
 * there.
 */
#pragma once

#include "Playtester.h"

#include <fmt/format.h>

#include <array>
#include <fcntl.h>
#include <spawn.h>
#include <stdexcept>
#include <vector>

// A game in the real playtester, told line by line, so that what comes next may depend on what it has answered. All that
// it was told is a script that plays the same again.
class PlayedGame
{
public:
    explicit PlayedGame(std::vector<std::string> options)
    {
        options.insert(options.begin(), (Playtester::GetFolder() / "velmora-playtest").string());
        std::vector<char*> arguments;
        // The pointers lead into the strings of options, so that vector must not change from here
        // until the process is started.
        for (std::string& option : options)
            arguments.push_back(option.data());
        arguments.push_back(nullptr);
        int lines[2];
        int answers[2];
        // Close-on-exec keeps the child from inheriting the ends meant for the parent; holding the
        // writing end of its own input, it would never see that input end. The copies made by dup2
        // below don't carry the flag.
        if (pipe2(lines, O_CLOEXEC) != 0 || pipe2(answers, O_CLOEXEC) != 0)
            throw std::runtime_error("there is no pipe");
        posix_spawn_file_actions_t ends;
        posix_spawn_file_actions_init(&ends);
        posix_spawn_file_actions_adddup2(&ends, lines[0], 0);
        posix_spawn_file_actions_adddup2(&ends, answers[1], 1);
        posix_spawn_file_actions_adddup2(&ends, answers[1], 2);
        const int status = posix_spawn(&_process, arguments[0], &ends, nullptr, arguments.data(), environ);
        posix_spawn_file_actions_destroy(&ends);
        // Unless the parent gives up its copy of the child's writing end, fgets in Send would
        // never meet the end of the output when the child exits.
        close(lines[0]);
        close(answers[1]);
        _lines = fdopen(lines[1], "w");
        _answers = fdopen(answers[0], "r");
        if (status != 0)
            throw std::runtime_error("the playtester can't be started");
    }
    ~PlayedGame()
    {
        // This must come before waitpid, or both sides would wait for each other.
        std::fclose(_lines); // it quits the game
        std::fclose(_answers);
        waitpid(_process, nullptr, 0);
    }
    PlayedGame(const PlayedGame&) = delete;
    PlayedGame& operator=(const PlayedGame&) = delete;

    // Answers what was printed. Throws what went wrong, after which the game is over.
    std::string Tell(const std::string& line)
    {
        // Kept before it is sent, so that a line that throws is in the story too.
        Story.push_back(line);
        return Send(line);
    }
    std::string Ask(const std::string& expression) { return Send("print " + expression); }
    int Count(const std::string& expression)
    {
        const std::string answer = Ask(expression);
        // stoi reads the leading whole number, so "2.5" gives 2, and it throws on an answer that
        // doesn't begin with a number.
        return answer == "NONE" ? 0 : std::stoi(answer);
    }
    bool Shows(const std::string& name) { return Ask("shown " + name) == "1"; }

    std::vector<std::string> Story;

private:
    static constexpr const char* End = "and then?";

    pid_t _process = 0;
    FILE* _lines = nullptr;
    FILE* _answers = nullptr;

    std::string Send(const std::string& line)
    {
        // The second line makes the game print the mark once it is done with the first.
        fmt::print(_lines, "{}\nprint \"{}\"\n", line, End);
        std::fflush(_lines);
        std::string printed;
        std::array<char, 4096> text;
        while (std::fgets(text.data(), text.size(), _answers))
        {
            // Only a whole line equal to the mark ends the answer. The last newline is cut off:
            // "a\nb\n" is returned as "a\nb".
            if (text.data() == std::string(End) + "\n")
                return printed.empty() ? "" : printed.substr(0, printed.size() - 1);
            printed += text.data();
        }
        // The output ended before the mark came, so whatever was printed until then becomes the
        // message.
        throw std::runtime_error(printed);
    }
};
