#pragma once

#include <filesystem>
#include <string>
#include <vector>

// By which a second start hands its link over to the game that is open. The pipe lies in the player's folder and belongs
// to him alone. Links come from web pages, so nothing is taken for granted of them: see IsLink.
class LinkPipe
{
public:
    // "velmora://gift/5": an address without blanks, of a length that fits.
    static bool IsLink(const std::string& text);

    static bool HandOver(const std::filesystem::path& folder, const std::string& link); // false when no game is open

    static void Open(const std::filesystem::path& folder);
    static std::vector<std::string> Take(); // what has come since the last call
    static void Close();
};
