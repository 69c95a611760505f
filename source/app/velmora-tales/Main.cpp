#include "engine/device/Audio.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Window.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"

#include <SDL2/SDL.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace
{
std::filesystem::path PlayerFolder()
{
    const char* data = std::getenv("XDG_DATA_HOME");
    const char* home = std::getenv("HOME");
    if (data && *data == '/')
        return std::filesystem::path(data) / "velmora-tales";
    return std::filesystem::path(home ? home : ".") / ".local/share/velmora-tales";
}

void Play()
{
    using Clock = std::chrono::steady_clock;
    Clock::time_point last = Clock::now();
    while (!World::IsQuitting())
    {
        Window::HandleEvents();
        if (Window::IsMinimised())
        {
            SDL_WaitEvent(nullptr);
            last = Clock::now();
            continue;
        }
        const Clock::time_point now = Clock::now();
        World::Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        Window::WaitForNextFrame();
    }
}
}

int main()
{
    Startup::FindContent();
    if (!Window::Open("Velmora Tales"))
    {
        std::fputs("Velmora Tales needs a display: start it from a desktop session, or try `xvfb-run ./play`.\n",
                   stderr);
        return 1;
    }
    if (!Preferences::Open(PlayerFolder()))
        std::fputs("Your progress cannot be saved: the player's folder is not writable.\n", stderr);
    Audio::OpenDevice();
    Startup::OpenFirstScene();
    Play();
    World::Quit();
    World::Clear();
    Preferences::Close();
    Window::Close();
    SDL_Quit();
}
