/*
 * Keeps suspended coroutines in a queue beside the conditions they wait for, resumes those that
 * are due at each step, and runs background work on a small pool of threads. The end of such work
 * comes back as a posted call, which the next step runs before it looks at the coroutines, so a
 * task that waits for it can go on in that same step. `guard` covers the posted list alone; the
 * queue of coroutines has no lock and belongs to the thread that steps.
 */
#include "Task.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace
{
struct Suspended
{
    std::coroutine_handle<> Coroutine;
    Wait Pending;
    std::exception_ptr* Failure; // in the coroutine

    // A condition that throws counts as due: the coroutine is resumed and meets the error at its
    // own wait.
    bool IsDue() const
    {
        try
        {
            return Pending.IsOver(false);
        }
        catch (...)
        {
            *Failure = std::current_exception();
            return true;
        }
    }
};
std::deque<Suspended> suspended; // keeps its places while a condition starts another task

using Call = std::function<void()>;

std::mutex guard;
std::vector<Call> posted;
bool hasWorkers = true;

// The list is swapped out under the lock and run without it, so a call may post another, which
// then waits for the next step.
std::vector<Call> TakePosted()
{
    const std::lock_guard lock(guard);
    return std::exchange(posted, {});
}

// A few threads that come with the first work and stay.
class Workers
{
public:
    void Add(Call work, Call done)
    {
        const std::lock_guard lock(_guard);
        _jobs.push_back({std::move(work), std::move(done)});
        // With one thread busy, a new job gives 1 + 1 > 1, so a second thread starts.
        if (_busy + _jobs.size() > _threads.size() && _threads.size() < Most)
            _threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
        _changed.notify_all();
    }
    // Forgets what hasn't begun and waits for the rest.
    void Finish()
    {
        std::unique_lock lock(_guard);
        const std::deque<Job> forgotten = std::exchange(_jobs, {});
        _changed.wait(lock, [this] { return _busy == 0; });
        lock.unlock(); // before the forgotten end
    }

private:
    static constexpr std::size_t Most = 4;
    struct Job
    {
        Call Work;
        Call Done;
    };
    std::mutex _guard;
    std::condition_variable_any _changed;
    std::deque<Job> _jobs;
    std::size_t _busy = 0;
    std::vector<std::jthread> _threads; // the last member: they end first

    void Work(const std::stop_token& stop)
    {
        std::unique_lock lock(_guard);
        // The wait also returns true when a stop arrives with jobs still queued, hence the second
        // question.
        while (_changed.wait(lock, stop, [this] { return !_jobs.empty(); }) && !stop.stop_requested())
        {
            Job job = std::move(_jobs.front());
            _jobs.pop_front();
            ++_busy;
            lock.unlock();
            job.Work();
            // Posted before `_busy` falls, so that when Finish returns, the endings of the jobs
            // that ran are already in the list, where Clear drops them.
            Tasks::Post(std::move(job.Done));
            lock.lock();
            --_busy;
            _changed.notify_all();
        }
    }
};
Workers workers;
}

void Tasks::Schedule(std::coroutine_handle<> coroutine, Wait wait, std::exception_ptr& failure)
{
    suspended.push_back({coroutine, std::move(wait), &failure});
}

void Tasks::Post(std::function<void()> call)
{
    const std::lock_guard lock(guard);
    posted.push_back(std::move(call));
}

void Tasks::Enqueue(std::function<void()> work, std::function<void()> done)
{
    if (hasWorkers)
        return workers.Add(std::move(work), std::move(done));
    work();
    Post(std::move(done));
}

void Tasks::DoWithoutWorkers()
{
    hasWorkers = false;
}

void Tasks::ReportUnobserved(const std::exception_ptr& error)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (const std::exception& failure)
    {
        Log::Error("A task that nobody waited for failed: {}", failure.what());
    }
    catch (...)
    {
        Log::Error("A task that nobody waited for failed");
    }
}

void Tasks::Step()
{
    for (const auto& call : TakePosted())
        Guard(call, [] { return "A posted call"; });
    // A task that ends lets those that wait for it go on in the same frame.
    for (bool resumed = true; resumed;)
    {
        resumed = false;
        const std::size_t count = suspended.size();
        for (std::size_t index = 0; index < count; ++index)
        {
            if (!suspended[index].Coroutine || !suspended[index].IsDue())
                continue;
            resumed = true;
            // The handle is emptied first: the coroutine may end, or wait again under a new entry,
            // and the emptied one is swept below.
            std::exchange(suspended[index].Coroutine, nullptr).resume();
        }
        std::erase_if(suspended, [](const Suspended& one) { return !one.Coroutine; });
    }
}

void Tasks::Clear()
{
    workers.Finish();
    TakePosted();
    for (const Suspended& one : std::exchange(suspended, {}))
        one.Coroutine.destroy();
}
