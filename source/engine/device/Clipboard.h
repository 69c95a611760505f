#pragma once

#include <string>

// What the player copies, for other programs too; without a window only for the game.
class Clipboard
{
public:
    static void Set(const std::string& text);
    static std::string Get();
};
