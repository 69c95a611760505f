#include "engine/core/Log.h"
#include "engine/device/Audio.h"
#include "engine/device/Preferences.h"
#include "engine/drawing/Window.h"
#include "engine/world/Clock.h"
#include "engine/world/Startup.h"
#include "engine/world/World.h"
#include "services/Device.h"
#include "services/EventService.h"
#include "services/LinkPipe.h"
#include "services/StandIn.h"

#include <SDL2/SDL.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fcntl.h>
#include <filesystem>
#include <optional>
#include <regex>
#include <string_view>
#include <unistd.h>

namespace
{
// What started the game may have closed its standard files: then the connection to the display would get such a number, and
// the messages with it. Or it has ended since, and nobody reads them.
void MakeMessagesHarmless()
{
    int file = 0;
    while (file >= 0 && file <= STDERR_FILENO)
        file = open("/dev/null", O_RDWR);
    if (file >= 0)
        close(file);
    std::signal(SIGPIPE, [](int) {}); // not ignored: the browser that opens a link would inherit that
}

std::optional<std::filesystem::path> FindPlayerFolder()
{
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/')
        return std::filesystem::path(data) / "velmora-tales";
    const char* home = std::getenv("HOME");
    if (home && *home == '/')
        return std::filesystem::path(home) / ".local/share/velmora-tales";
    return std::nullopt;
}

// The whole log is for those who bring their tools along.
void PrintWarningsOnly()
{
    if (std::getenv("VELMORA_DEVELOPER_TOOLS"))
        return;
    Log::SetQuiet(true);
    Log::SetListener(
        [](const Log::Line& line)
        {
            // With a bound, as an expression needs memory for each letter, and a line may quote what came from outside.
            static const std::regex marks("</?(b|color)[^>]{0,20}>");
            // A warning that opens with the name of its part is for who works on that part: it comes in sound play too.
            static const std::regex partFirst("^(<color|[A-Z ]+> )");
            const bool isForPlayers = line.How == Log::Level::Warning && !std::regex_search(line.Text, partFirst);
            if (isForPlayers || line.How == Log::Level::Error)
                std::fprintf(stderr, "%s\n", std::regex_replace(line.Text, marks, "").c_str());
        });
}

double SecondsOf(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + time.tv_nsec / 1e9;
}

void FollowLinks()
{
    for (const std::string& link : LinkPipe::Take())
    {
        Window::BringToFront();
        Device::OpenLink(link);
    }
}

void Play()
{
    constexpr int PauseBetweenLooks = 250;          // for links, in milliseconds
    const double start = SecondsOf(CLOCK_BOOTTIME); // this one goes on while the computer sleeps
    double last = SecondsOf(CLOCK_MONOTONIC);
    while (!World::IsQuitting())
    {
        const double now = SecondsOf(CLOCK_MONOTONIC);
        const double frame = now - last;
        Clock::CatchUp(SecondsOf(CLOCK_BOOTTIME) - start - frame); // before anyone hears that the game is back
        Window::HandleEvents();
        FollowLinks();
        if (Window::IsMinimised())
        {
            SDL_WaitEventTimeout(nullptr, PauseBetweenLooks);
            last = SecondsOf(CLOCK_MONOTONIC);
            continue;
        }
        World::Frame(frame);
        last = now;
        Window::WaitForNextFrame();
    }
}

// A game that is only just opening takes links a moment later.
bool HandOverSoon(const std::filesystem::path& folder, const std::string& link)
{
    constexpr int Tries = 20;
    for (int tried = 0; tried < Tries; ++tried)
    {
        if (LinkPipe::HandOver(folder, link))
            return true;
        SDL_Delay(50);
    }
    return false;
}

// Opens the game in the player's folder, or says that it is open already.
bool OpenGame(const std::filesystem::path& folder, const std::string& link)
{
    if (!Preferences::Open(folder))
    {
        if (!link.empty() && HandOverSoon(folder, link))
        {
            World::RequestQuit();
            return true;
        }
        std::fputs("Velmora Tales is already open.\n", stderr);
        World::LoadScene("SecondStart", SceneMode::Single);
        return false;
    }
    LinkPipe::Open(folder);
    if (!link.empty())
        Device::OpenLink(link);
    EventService::KeepNone();
    Audio::OpenDevice();
    StandIn::Tell("store", {"answer", "question", "on"});
    Startup::OpenFirstScene();
    return true;
}

constexpr const char* Usage = R"(velmora-tales             plays the game
velmora-tales ADDRESS     follows a link into it, also when it is open already

The player's progress lies in $XDG_DATA_HOME/velmora-tales, by default in ~/.local/share.
)";
}

int main(int count, char** words)
{
    MakeMessagesHarmless();
    Startup::ExplainIfAsked(count, words, Usage);
    PrintWarningsOnly();
    const std::string link = count > 1 ? words[1] : "";
    if (count > 2 || (count == 2 && !LinkPipe::IsLink(link)))
    {
        std::fprintf(stderr, "velmora-tales: this is neither an option nor a link: %.80s\n\n%s", link.c_str(), Usage);
        return 2;
    }
    const auto folder = FindPlayerFolder();
    if (!folder)
    {
        std::fputs("Velmora Tales finds no place for your progress: HOME is not set.\n", stderr);
        return 1;
    }
    if (!link.empty() && LinkPipe::HandOver(*folder, link))
        return 0;
    Startup::FindContent();
    if (!Window::Open("Velmora Tales"))
    {
        std::fputs("Velmora Tales needs a display: start it from a desktop session, or try `xvfb-run ./play`.\n",
                   stderr);
        return 1;
    }
    const bool isAlone = OpenGame(*folder, link);
    Play();
    World::Quit();
    World::Clear();
    LinkPipe::Close();
    Preferences::Close();
    Window::Close();
    SDL_Quit();
    return isAlone ? 0 : 1;
}
