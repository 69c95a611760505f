/*
 * Hands an address to the system's browser if it passes IsAllowed, and logs it either way.
 */
#include "Browser.h"

#include "engine/core/Log.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <string_view>

bool Browser::IsAllowed(const std::string& address)
{
    constexpr std::array<std::string_view, 4> Schemes{"https://", "http://", "market://", "mailto:"};
    // Refuses spaces and control characters. As unsigned char, bytes above 0x7f count as large, so
    // UTF-8 letters pass.
    const bool isPrintable =
        std::ranges::all_of(address, [](unsigned char letter) { return letter > ' ' && letter != 0x7f; });
    return isPrintable &&
           std::ranges::any_of(Schemes, [&](std::string_view scheme)
                               { return address.starts_with(scheme) && address.size() > scheme.size(); });
}

bool Browser::Open(const std::string& address)
{
    if (!IsAllowed(address))
    {
        Log::Warning("Not a web address, so it was not opened: {}", address);
        return false;
    }
    Log::Info("Opening {}", address);
    // Without a window nobody is there to read it.
    if (SDL_WasInit(SDL_INIT_VIDEO) != 0)
        SDL_OpenURL(address.c_str());
    // True means that the address was allowed, also when no window was there to open it from.
    return true;
}
