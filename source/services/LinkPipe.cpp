/*
 * Carries links from one process to another through a named pipe called "links" in a given folder.
 * The open game calls Open, then Take again and again to collect whole lines, and Close at the
 * end; a second start calls HandOver, which writes one line. The pipe's end and the unfinished
 * line are shared state, so only one pipe is open at a time.
 */
#include "LinkPipe.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <array>
#include <climits>
#include <csignal>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace
{
constexpr std::size_t LongestLink = 2000;
static_assert(LongestLink < PIPE_BUF); // what fits arrives in one piece

int pipeEnd = -1;
std::string pipePath;
std::string begun; // the last line, while its end is missing

std::string PathIn(const std::filesystem::path& folder)
{
    return folder / "links";
}

int OpenOwnPipe(const std::string& path, int way)
{
    // Without O_NONBLOCK, opening for writing would wait until somebody reads.
    const int file = open(path.c_str(), way | O_NONBLOCK | O_NOFOLLOW | O_CLOEXEC);
    struct stat found
    {
    };
    // Checked on the opened file, not on its path, which could change in between. An ordinary file
    // or another user's pipe is closed again.
    if (file < 0 || (fstat(file, &found) == 0 && S_ISFIFO(found.st_mode) && found.st_uid == geteuid()))
        return file;
    close(file);
    return -1;
}
}

bool LinkPipe::IsLink(const std::string& text)
{
    const std::size_t scheme = text.find(':');
    const auto isLetter = [](unsigned char letter) { return std::isalpha(letter); };
    return text.size() <= LongestLink && scheme != std::string::npos && scheme > 0 &&
           std::all_of(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(scheme), isLetter) &&
           std::ranges::all_of(text, [](unsigned char letter) { return letter > ' ' && letter < 0x7f; });
}

bool LinkPipe::HandOver(const std::filesystem::path& folder, const std::string& link)
{
    const int file = OpenOwnPipe(PathIn(folder), O_WRONLY); // fails while nobody reads
    if (file < 0)
        return false;
    std::signal(SIGPIPE, SIG_IGN); // the game may close at this very moment
    const std::string line = link + '\n';
    const bool isWritten = write(file, line.data(), line.size()) == static_cast<ssize_t>(line.size());
    close(file);
    return isWritten;
}

void LinkPipe::Open(const std::filesystem::path& folder)
{
    Close();
    pipePath = PathIn(folder);
    unlink(pipePath.c_str()); // a game that was killed leaves one behind
    if (mkfifo(pipePath.c_str(), S_IRUSR | S_IWUSR) == 0)
        pipeEnd = OpenOwnPipe(pipePath, O_RDWR); // as a writer too, so that it never ends
    if (pipeEnd < 0)
        Log::Warning("Links can't reach this game while it is open");
}

std::vector<std::string> LinkPipe::Take()
{
    std::vector<std::string> links;
    std::array<char, PIPE_BUF> piece{};
    // An empty pipe gives -1, and the loop below then does nothing. What exceeds one piece waits
    // for the next call.
    const ssize_t length = pipeEnd < 0 ? 0 : read(pipeEnd, piece.data(), piece.size());
    for (ssize_t place = 0; place < length; ++place)
        if (piece[place] != '\n')
            begun += piece[place];
        else if (const std::string link = std::exchange(begun, ""); IsLink(link))
            links.push_back(link);
    // Cut to 2001 characters, it still fails IsLink when its end comes, and an endless line can't
    // fill the memory.
    if (begun.size() > LongestLink)
        begun.resize(LongestLink + 1); // too long already, and so of no use
    return links;
}

void LinkPipe::Close()
{
    begun.clear();
    if (pipeEnd < 0)
        return;
    close(std::exchange(pipeEnd, -1));
    unlink(pipePath.c_str());
}
