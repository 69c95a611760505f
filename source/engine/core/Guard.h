#pragma once

#include <string>

// Logs the error that is being handled: "Board/Tile: a click failed: ...".
void LogCurrentError(const std::string& what);

// Each call that the runtime makes into the game goes through here: an error is logged with what `describe` answers,
// and the frame goes on. False when there was one.
template <class Call, class Describe>
bool Guard(const Call& call, const Describe& describe)
{
    try
    {
        call();
        return true;
    }
    catch (...)
    {
        LogCurrentError(describe());
        return false;
    }
}
