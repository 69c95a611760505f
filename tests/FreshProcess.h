#pragma once

#include "engine/core/AssetFolders.h"

#include <map>
#include <optional>
#include <spawn.h>
#include <stdexcept>
#include <string>
#include <unistd.h>

// A process of its own that takes over nothing but the content: no thread, lock or memory of the tests before. Its task is
// known by name from the start:
//
//     AT_START(FreshProcess::Add("a player", [](const std::string& words) { return 0; }));
class FreshProcess
{
public:
    using Task = int (*)(const std::string& words); // the status that it ends with

    static bool Add(const std::string& name, Task task) { return Tasks().emplace(name, task).second; }

    static pid_t Start(const std::string& name, const std::string& words)
    {
        std::string parts[] = {"velmora-tests", TaskOption, name, words, AssetFolders::GetContent().string()};
        char* arguments[std::size(parts) + 1] = {};
        for (std::size_t index = 0; index < std::size(parts); ++index)
            arguments[index] = parts[index].data();
        pid_t process = 0;
        if (posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments, environ) != 0)
            throw std::runtime_error("no process can be started");
        return process;
    }

    // For main: does the task that the process was started for, if it was.
    static std::optional<int> Run(int count, char** arguments)
    {
        if (count != 5 || arguments[1] != std::string(TaskOption))
            return std::nullopt;
        AssetFolders::Set(arguments[4], AssetFolders::GetBuilt());
        return Tasks().at(arguments[2])(arguments[3]);
    }

private:
    static constexpr const char* TaskOption = "--task";

    static std::map<std::string, Task>& Tasks()
    {
        static std::map<std::string, Task> tasks;
        return tasks;
    }
};
