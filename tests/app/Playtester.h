#pragma once

#include <cstdio>
#include <filesystem>
#include <string>
#include <sys/wait.h>

// The real playtester, as a program of its own.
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
        return RunProgram("velmora-playtest", arguments, environment);
    }
    static Outcome RunProgram(const std::string& name, const std::string& arguments,
                              const std::string& environment = "")
    {
        const std::string program = (GetFolder() / name).string();
        FILE* output = popen((environment + " '" + program + "' " + arguments + " 2>&1").c_str(), "r");
        Outcome outcome;
        for (int letter = 0; (letter = std::fgetc(output)) != EOF;)
            outcome.Printed += static_cast<char>(letter);
        outcome.Status = WEXITSTATUS(pclose(output));
        return outcome;
    }
    static std::filesystem::path GetFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }
};
