/*
 * Plays numbered games in forked worker processes and returns their results in one vector. The
 * parent maps shared memory before it forks, so the children inherit it. They draw game numbers
 * from a counter there and write each result into the slot of its number. The parent waits for
 * them and then copies the slots out.
 */
#include "Workers.h"

#include <atomic>
#include <cstdlib>
#include <new>
#include <stdexcept>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
// Seen by all workers.
class SharedResults
{
public:
    explicit SharedResults(int games)
        : _size(sizeof(std::atomic<int>) + static_cast<std::size_t>(games) * sizeof(GameResult))
    {
        _memory = mmap(nullptr, _size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        if (_memory == MAP_FAILED)
            throw std::runtime_error("there is no memory for the results");
        NextGame = new (_memory) std::atomic<int>(0);
        Results = new (NextGame + 1) GameResult[static_cast<std::size_t>(games)];
    }
    ~SharedResults() { munmap(_memory, _size); }
    SharedResults(const SharedResults&) = delete;
    SharedResults& operator=(const SharedResults&) = delete;

    std::atomic<int>* NextGame = nullptr;
    GameResult* Results = nullptr;

private:
    std::size_t _size;
    void* _memory;
};
}

std::vector<GameResult> Workers::Play(int games, int workers, const std::function<GameResult(int game)>& play)
{
    const SharedResults shared(games);
    std::vector<pid_t> started;
    for (int worker = 0; worker < workers; ++worker)
    {
        const pid_t process = fork();
        if (process < 0)
            break; // fewer hands, the same games
        if (process > 0)
        {
            started.push_back(process);
            continue;
        }
        // The atomic increment gives a number to one worker only: with 3 games, 0, 1 and 2 are
        // played, and a worker that draws 3 or more stops.
        for (int game = (*shared.NextGame)++; game < games; game = (*shared.NextGame)++)
            shared.Results[game] = play(game);
        // Leaves without running the destructors and exit handlers that the child inherited.
        std::_Exit(0);
    }
    for (const pid_t process : started)
        waitpid(process, nullptr, 0);
    return {shared.Results, shared.Results + games};
}
