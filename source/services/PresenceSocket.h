#pragma once

#include "engine/world/Task.h"

#include <string>

// The open line that shows the player as online. Nothing is said on it. There is one at most: the next replaces it.
class PresenceSocket
{
public:
    // Ends when the line stands, or fails. The address is the server's, as for other requests; the path may hold a
    // token, which is never logged.
    static Task<> Open(std::string address, std::string path);
    static void Close();
};
