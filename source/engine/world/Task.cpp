#include "Task.h"

#include "engine/core/Log.h"

#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace
{
struct Suspended
{
    std::coroutine_handle<> Coroutine;
    Wait Pending;
};
std::vector<Suspended> suspended;

std::mutex guard;
std::vector<std::function<void()>> posted;
std::vector<std::jthread> workers;
bool hasWorkers = true;

std::vector<std::function<void()>> TakePosted()
{
    const std::lock_guard lock(guard);
    return std::exchange(posted, {});
}
}

void Tasks::Schedule(std::coroutine_handle<> coroutine, Wait wait)
{
    suspended.push_back({coroutine, std::move(wait)});
}

void Tasks::Post(std::function<void()> call)
{
    const std::lock_guard lock(guard);
    posted.push_back(std::move(call));
}

void Tasks::RunInBackground(std::function<void()> work, std::function<void()> done)
{
    if (!hasWorkers)
    {
        work();
        return Post(std::move(done));
    }
    workers.emplace_back(
        [work = std::move(work), done = std::move(done)]() mutable
        {
            work();
            Post(std::move(done));
        });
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
        call();
    // A task that ends lets those that wait for it go on in the same frame.
    for (bool resumed = true; resumed;)
    {
        resumed = false;
        const std::size_t count = suspended.size();
        for (std::size_t index = 0; index < count; ++index)
        {
            if (!suspended[index].Coroutine || !suspended[index].Pending.IsOver(false))
                continue;
            resumed = true;
            std::exchange(suspended[index].Coroutine, nullptr).resume();
        }
        std::erase_if(suspended, [](const Suspended& one) { return !one.Coroutine; });
    }
}

void Tasks::Clear()
{
    workers.clear(); // joins them
    TakePosted();
    for (const Suspended& one : std::exchange(suspended, {}))
        one.Coroutine.destroy();
}
