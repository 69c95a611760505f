#include "engine/device/Audio.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Window.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"
#include "services/StandIn.h"

#include <SDL2/SDL.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string_view>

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

constexpr const char* Usage = R"(velmora-tales     plays the game

It has no options. The player's progress lies in $XDG_DATA_HOME/velmora-tales, by default in ~/.local/share.
)";
}

int main(int count, char** words)
{
    if (count > 1)
    {
        const std::string_view word = words[1];
        const bool asksForHelp = word == "--help" || word == "-h";
        if (!asksForHelp)
            std::fprintf(stderr, "velmora-tales: there is no option %s\n\n", words[1]);
        std::fputs(Usage, asksForHelp ? stdout : stderr);
        return asksForHelp ? 0 : 2;
    }
    Startup::FindContent();
    if (!Window::Open("Velmora Tales"))
    {
        std::fputs("Velmora Tales needs a display: start it from a desktop session, or try `xvfb-run ./play`.\n",
                   stderr);
        return 1;
    }
    const bool isAlone = Preferences::Open(PlayerFolder());
    if (isAlone)
    {
        Audio::OpenDevice();
        StandIn::Tell("store", {"answer", "question", "on"});
        Startup::OpenFirstScene();
    }
    else
    {
        std::fputs("Velmora Tales is already open.\n", stderr);
        World::LoadScene("SecondStart", SceneMode::Single);
    }
    Play();
    World::Quit();
    World::Clear();
    Preferences::Close();
    Window::Close();
    SDL_Quit();
    return isAlone ? 0 : 1;
}
