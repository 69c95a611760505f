/*
 * Forks the game into a child and talks to it over two pipes, one for lines and one for replies.
 * Start, Execute and Quit each end by waiting for one reply. When the stream ends instead, the
 * child is reaped and its status becomes the failure in the reply.
 */
#include "GameProcess.h"

#include "Game.h"
#include "engine/core/Json.h"

#include <csignal>
#include <cstring>
#include <fmt/format.h>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
struct Pipe
{
    int Ends[2];
    Pipe()
    {
        if (pipe(Ends) != 0)
            throw std::runtime_error("no pipe to the game can be made");
    }
};
}

Reply GameProcess::Start(const Conditions& conditions)
{
    const Pipe lines;
    const Pipe replies;
    std::fflush(nullptr); // or the game would print again what still waits
    const pid_t parent = getpid();
    _process = fork();
    if (_process < 0)
        throw std::runtime_error("the game can't be started");
    if (_process == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // never outlives its script
        // The request above covers only a parent that dies later. One that was gone already shows
        // by a changed parent id.
        if (getppid() != parent)
            _exit(1);
        // Each side closes the ends that it doesn't use. If the child kept its copy of the writing
        // end, it would never see the lines end, and Quit would wait forever.
        close(lines.Ends[1]);
        close(replies.Ends[0]);
        _exit(Game::Run(conditions, fdopen(lines.Ends[0], "r"), fdopen(replies.Ends[1], "w")));
    }
    close(lines.Ends[0]);
    // Open here, this end would hide the death of the game from Receive, which needs the stream to
    // end.
    close(replies.Ends[1]);
    _lines = fdopen(lines.Ends[1], "w");
    _replies = fdopen(replies.Ends[0], "r");
    return Receive();
}

Reply GameProcess::Execute(const std::string& line)
{
    fmt::print(_lines, "{}\n", line);
    std::fflush(_lines);
    return Receive();
}

Reply GameProcess::Receive()
{
    char* text = nullptr;
    std::size_t size = 0;
    const ssize_t length = getline(&text, &size, _replies);
    Reply reply;
    if (length > 0)
        Json::Read({text, static_cast<std::size_t>(length)}, reply);
    // The buffer that getline made is freed even when nothing was read.
    std::free(text);
    if (length > 0)
        return reply;

    const int status = Bury();
    reply.Failure = WIFSIGNALED(status) ? fmt::format("the game crashed: {}", strsignal(WTERMSIG(status)))
                                        : fmt::format("the game ended with {}", WEXITSTATUS(status));
    return reply;
}

Reply GameProcess::Quit()
{
    std::fclose(std::exchange(_lines, nullptr)); // no more lines: the game closes
    Reply reply = Receive();
    Bury();
    return reply;
}

void GameProcess::Kill()
{
    if (!_process)
        return;
    kill(_process, SIGKILL);
    Bury();
}

// Can be called again without harm: the process id and both streams are emptied as they are given
// up. Quit relies on this when Receive has already buried a crashed game, and a later Kill then
// finds nothing to do.
int GameProcess::Bury()
{
    int status = 0;
    if (_process)
        waitpid(std::exchange(_process, 0), &status, 0);
    for (FILE** end : {&_lines, &_replies})
        if (*end)
            std::fclose(std::exchange(*end, nullptr));
    return status;
}
