/*
 * Shares numbered jobs between the calling thread and its helpers. Share opens a round, works
 * along, and returns once each helper has reported back, so the job it points to outlives its use.
 * The round's fields are shared, so only one Share may run at a time.
 */
#include "Crew.h"

#include <algorithm>

Crew& Crew::Get()
{
    static Crew crew;
    return crew;
}

Crew::Crew()
{
    // The caller works too: 8 cores give 7 helpers, and an unknown count of 0 gives none.
    const int helpers = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 8) - 1;
    for (int i = 0; i < helpers; ++i)
        _threads.emplace_back([this] { Help(); });
}

Crew::~Crew()
{
    {
        const std::lock_guard lock(_mutex);
        _ends = true;
    }
    _begin.notify_all();
    for (std::thread& thread : _threads)
        thread.join();
}

void Crew::Share(int count, const std::function<void(int)>& job)
{
    {
        const std::lock_guard lock(_mutex);
        _job = &job;
        _count = count;
        _next = 0;
        _busy = static_cast<int>(_threads.size());
        ++_round;
    }
    _begin.notify_all();
    Work();
    std::unique_lock lock(_mutex);
    _done.wait(lock, [&] { return _busy == 0; });
}

void Crew::Work()
{
    for (int next = _next++; next < _count; next = _next++)
        (*_job)(next);
}

void Crew::Help()
{
    std::unique_lock lock(_mutex);
    for (int round = 0;;)
    {
        _begin.wait(lock, [&] { return _ends || _round != round; });
        if (_ends)
            return;
        round = _round;
        lock.unlock();
        Work();
        lock.lock();
        if (--_busy == 0)
            _done.notify_one();
    }
}
