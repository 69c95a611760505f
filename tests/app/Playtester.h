#pragma once

#include <cstdio>
#include <filesystem>
#include <string>
#include <sys/wait.h>

// The real playtester, as a program of its own; and the others beside it.
class Playtester
{
public:
    struct Outcome
    {
        int Status;
        std::string Printed;
    };

    // Both as in a shell.
    static Outcome Run(const std::string& arguments, const std::string& environment = "")
    {
        return RunLine(environment + " '" + (GetFolder() / "velmora-playtest").string() + "' " + arguments);
    }
    static Outcome RunLine(const std::string& line)
    {
        FILE* output = popen(("{ " + line + "\n} 2>&1").c_str(), "r");
        Outcome outcome;
        for (int letter = 0; (letter = std::fgetc(output)) != EOF;)
            outcome.Printed += static_cast<char>(letter);
        outcome.Status = WEXITSTATUS(pclose(output));
        return outcome;
    }
    static std::filesystem::path GetFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
};
