/*
 * Logs the error being handled by throwing it again, so call it only within a catch.
 */
#include "Guard.h"

#include "Log.h"

#include <exception>

void LogCurrentError(const std::string& what)
{
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Log::Error("{} failed: {}", what, error.what());
    }
    catch (...)
    {
        Log::Error("{} failed", what);
    }
}
