#include "engine/device/Audio.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Window.h"
#include "engine/world/Clock.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"
#include "services/StandIn.h"

#include <SDL2/SDL.h>

#include <cstdio>
#include <cstdlib>
#include <ctime>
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

double SecondsOf(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + time.tv_nsec / 1e9;
}

void Play()
{
    const double start = SecondsOf(CLOCK_BOOTTIME); // this one goes on while the computer sleeps
    double last = SecondsOf(CLOCK_MONOTONIC);
    while (!World::IsQuitting())
    {
        const double now = SecondsOf(CLOCK_MONOTONIC);
        const double frame = now - last;
        Clock::CatchUp(SecondsOf(CLOCK_BOOTTIME) - start - frame); // before anyone hears that the game is back
        Window::HandleEvents();
        if (Window::IsMinimised())
        {
            SDL_WaitEvent(nullptr);
            last = SecondsOf(CLOCK_MONOTONIC);
            continue;
        }
        World::Frame(frame);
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
