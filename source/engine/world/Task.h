#pragma once

#include "Routine.h"
#include "engine/core/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <type_traits>
#include <variant>

template <class T>
class Task;

// The asynchronous side of the main thread: tasks resume at the start of a frame, in the order they were due.
class Tasks
{
public:
    // A condition that fails leaves its error in `failure` and lets the coroutine go on.
    static void Schedule(std::coroutine_handle<> coroutine, Wait wait, std::exception_ptr& failure);
    // Work for another thread, which must touch nothing of the game. Its result or error arrives at the start of a
    // frame.
    template <class Work>
    static auto RunInBackground(Work work) -> Task<std::invoke_result_t<Work>>;
    // The playtester's: background work is done at once, so that its results always come in the same order.
    static void DoWithoutWorkers();
    static void Post(std::function<void()> call); // from any thread, to the start of the next frame
    static void ReportUnobserved(const std::exception_ptr& error);

    static void Step(); // the runtime's
    static void Clear();

private:
    // The second call runs on the main thread; both end there.
    static void Enqueue(std::function<void()> work, std::function<void()> done);
};

template <class T>
struct TaskState
{
    std::optional<T> Value;
    std::exception_ptr Error;
    bool IsDone = false;
    bool WasSeen = false;

    ~TaskState()
    {
        if (Error && !WasSeen)
            Tasks::ReportUnobserved(Error);
    }
};

// A result that comes later, or an error. A task runs at once up to its first wait, resumes on the main thread, and
// outlives the component that it is an operation of, whose memory it keeps. It may be awaited, or left alone: then an
// error is logged once.
template <class T = void>
class Task
{
    using Stored = std::conditional_t<std::is_void_v<T>, std::monostate, T>;
    using State = TaskState<Stored>;

    struct PromiseBase : CoroutineHome
    {
        using CoroutineHome::CoroutineHome;
        std::shared_ptr<State> Shared = std::make_shared<State>();

        Task get_return_object()
        {
            this->KeepMemory();
            return Task(Shared);
        }
        std::suspend_never initial_suspend() noexcept { return {}; }
        std::suspend_never final_suspend() noexcept { return {}; }
        void unhandled_exception()
        {
            Shared->Error = std::current_exception();
            Shared->IsDone = true;
        }

        struct Waiting
        {
            Wait Pending;
            std::exception_ptr Failure;
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<> self) { Tasks::Schedule(self, std::move(Pending), Failure); }
            void await_resume() const
            {
                if (Failure)
                    std::rethrow_exception(Failure);
            }
        };
        template <class W>
        Waiting await_transform(W wait) requires std::is_constructible_v<Wait, W>
        {
            return Waiting{Wait(std::move(wait)), {}};
        }
        template <class U>
        struct Awaiting
        {
            Task<U> Awaited;
            std::exception_ptr None;
            bool await_ready() const noexcept { return Awaited.IsDone(); }
            void await_suspend(std::coroutine_handle<> self)
            {
                Tasks::Schedule(self, Wait(Until{[task = Awaited] { return task.IsDone(); }}), None);
            }
            U await_resume() { return Awaited.GetResult(); }
        };
        template <class U>
        Awaiting<U> await_transform(Task<U> task)
        {
            return Awaiting<U>{std::move(task), {}};
        }
    };
    struct ValuePromise : PromiseBase
    {
        using PromiseBase::PromiseBase;
        template <class U>
        void return_value(U&& value)
        {
            this->Shared->Value.emplace(std::forward<U>(value));
            this->Shared->IsDone = true;
        }
    };
    struct VoidPromise : PromiseBase
    {
        using PromiseBase::PromiseBase;
        void return_void()
        {
            this->Shared->Value.emplace();
            this->Shared->IsDone = true;
        }
    };

public:
    using promise_type = std::conditional_t<std::is_void_v<T>, VoidPromise, ValuePromise>;

    Task() = default; // none
    // One that has ended already.
    static Task Of(Stored value = {})
    {
        Task task(std::make_shared<State>());
        task._state->Value.emplace(std::move(value));
        task._state->IsDone = true;
        return task;
    }

    bool IsDone() const { return !_state || _state->IsDone; }
    bool HasFailed() const
    {
        if (!_state || !_state->Error)
            return false;
        _state->WasSeen = true;
        return true;
    }
    // Throws the task's error.
    T GetResult() const
    {
        if (!_state)
        {
            if constexpr (std::is_void_v<T>)
                return;
            else
                throw std::logic_error("there is no task to take a result from");
        }
        _state->WasSeen = true;
        if (_state->Error)
            std::rethrow_exception(_state->Error);
        if constexpr (!std::is_void_v<T>)
            return *_state->Value;
    }

private:
    template <class U>
    friend class TaskSource;
    std::shared_ptr<State> _state;

    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}
};

// The other end of a task that no coroutine computes: an answer from outside, a button, a worker.
template <class T = void>
class TaskSource
{
    using Stored = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

public:
    Task<T> GetTask() const { return Task<T>(_state); }
    bool IsDone() const { return _state->IsDone; }
    // The first answer counts.
    void Finish(Stored value = {})
    {
        if (_state->IsDone)
            return;
        _state->Value.emplace(std::move(value));
        _state->IsDone = true;
    }
    void Fail(std::exception_ptr error)
    {
        if (_state->IsDone)
            return;
        _state->Error = std::move(error);
        _state->IsDone = true;
    }

private:
    std::shared_ptr<TaskState<Stored>> _state = std::make_shared<TaskState<Stored>>();
};

template <class Work>
auto Tasks::RunInBackground(Work work) -> Task<std::invoke_result_t<Work>>
{
    using Result = std::invoke_result_t<Work>;
    struct Job
    {
        Work Call;
        TaskSource<Result> Answer;
        std::conditional_t<std::is_void_v<Result>, std::monostate, std::optional<Result>> Value;
        std::exception_ptr Error;
    };
    const auto job = std::make_shared<Job>(Job{std::move(work), {}, {}, {}});
    Enqueue(
        [job = job.get()]
        {
            try
            {
                if constexpr (std::is_void_v<Result>)
                    job->Call();
                else
                    job->Value.emplace(job->Call());
            }
            catch (...)
            {
                job->Error = std::current_exception();
            }
        },
        [job]
        {
            if (job->Error)
                job->Answer.Fail(job->Error);
            else if constexpr (std::is_void_v<Result>)
                job->Answer.Finish();
            else
                job->Answer.Finish(std::move(*job->Value));
        });
    return job->Answer.GetTask();
}

template <class T>
auto Routine::promise_type::await_transform(Task<T> task)
{
    struct Awaiting
    {
        Task<T> Awaited;
        bool await_ready() const noexcept { return Awaited.IsDone(); }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        T await_resume() { return Awaited.GetResult(); }
    };
    Pending = Wait(Until{[task] { return task.IsDone(); }});
    return Awaiting{std::move(task)};
}
