#pragma once

#include "GameProcess.h"

#include <istream>

// Plays a script line by line, up to the first that fails.
class Script
{
public:
    // The lines that come first are told to every game before it starts: how outside services behave.
    Script(Conditions conditions, std::vector<std::string> standing);
    // What went wrong, with its line; empty when all went well.
    std::string Play(std::istream& lines);

private:
    Conditions _conditions;
    std::vector<std::string> _standing; // holds for the next game too, when this one ends
    GameProcess _game;

    std::string PlayLines(std::istream& lines, int& number);
    std::string Repeat(const std::string& head, std::istream& lines, int& number); // up to a line "again"
    std::string PlayLine(const std::string& line);
    std::string Tell(const std::string& line);
    std::string StartGame();
};
