#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "engine/core/Vector.h"

#include <cstdio>
#include <filesystem>
#include <sys/types.h>

// What a game finds when it starts.
struct Conditions
{
    std::filesystem::path Data; // the player's folder
    std::uint64_t Seed = 1;
    Vector2 Screen{1080, 1920};
    Vector2 Window; // none when nobody looks
    DateTime Utc = DateTime::At(2026, 1, 5, 12);
};

// What came of one line of the script.
struct Reply
{
    std::vector<std::string> Printed;
    std::string Failure;
    std::int64_t UtcTicks = 0; // what the device's clock shows now
    FIELDS(Printed, Failure, UtcTicks)
};

// The game as a process of its own, so that it can really die.
class GameProcess
{
public:
    Reply Start(const Conditions& conditions);
    Reply Execute(const std::string& line);
    Reply Quit(); // as a player closes it
    void Kill();  // on the spot

    GameProcess() = default;
    GameProcess(const GameProcess&) = delete;
    GameProcess& operator=(const GameProcess&) = delete;
    ~GameProcess() { Kill(); }

private:
    pid_t _process = 0;
    FILE* _lines = nullptr; // to the game
    FILE* _replies = nullptr;

    Reply Receive();
    int Bury(); // the status that the process ended with
};
