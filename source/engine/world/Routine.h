#pragma once

#include "engine/core/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

// What a routine or task can wait for: co_await NextFrame{}; co_await Seconds{0.25f}; ...
struct NextFrame
{
};
struct EndOfFrame // after drawing, also without a window
{
};
struct Seconds // of game time; 0 is the next frame
{
    double Length;
};
struct RealSeconds
{
    double Length;
};
struct Until // looked at once a frame
{
    std::function<bool()> Holds;
};

// The wait that a suspended coroutine stands in.
struct Wait
{
    enum class For
    {
        Frame,
        EndOfFrame,
        GameTime,
        RealTime,
        Condition
    };
    For What = For::Frame;
    long Frame = 0; // when it began
    double Due = 0;
    std::function<bool()> Holds;

    Wait() = default;
    explicit Wait(NextFrame);
    explicit Wait(EndOfFrame);
    explicit Wait(Seconds length);
    explicit Wait(RealSeconds length);
    explicit Wait(Until condition);

    bool IsOver(bool atEndOfFrame) const;
};

template <class T>
class Task;

// The thing that a coroutine is an operation of, and its memory for as long as the coroutine may run.
struct CoroutineHome
{
    Referable* Self = nullptr;
    Kept Memory;

    CoroutineHome() = default;
    template <class Owner, class... Parameters>
        requires std::is_base_of_v<Referable, std::remove_cvref_t<Owner>>
    explicit CoroutineHome(Owner& owner, Parameters&...) : Self(const_cast<std::remove_cvref_t<Owner>*>(&owner)) {}
    template <class... Parameters>
    explicit CoroutineHome(Parameters&...)
    {
    }
    void KeepMemory()
    {
        if (Self)
            Memory = Kept(*Self);
    }
};

// A coroutine that belongs to a component: void work spread over frames.
//
//     Routine Shrink() { ...; co_await Seconds{0.1f}; ...; co_await Other(); }
//     StartRoutine(Shrink());
//
// Keep co_await a statement of its own, pass parameters by value, and write no capturing lambda as a routine.
class Routine
{
public:
    struct promise_type : CoroutineHome
    {
        using CoroutineHome::CoroutineHome;

        Wait Pending;
        std::coroutine_handle<promise_type> Caller;               // the routine that waits for this one
        std::coroutine_handle<promise_type>* Innermost = nullptr; // shared by a chain of callers
        std::exception_ptr Error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Finish
        {
            bool await_ready() const noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> self) const noexcept;
            void await_resume() const noexcept {}
        };
        Finish final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Error = std::current_exception(); }

        struct Suspend
        {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        template <class W>
        Suspend await_transform(W wait) requires std::is_constructible_v<Wait, W>
        {
            Pending = Wait(std::move(wait));
            return {};
        }
        struct Call
        {
            std::coroutine_handle<promise_type> Callee;
            bool await_ready() const noexcept { return !Callee || Callee.done(); }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> self) const noexcept;
            void await_resume() const;
            explicit Call(Routine routine) : Callee(std::exchange(routine._coroutine, nullptr)) {}
            Call(const Call&) = delete;
            Call& operator=(const Call&) = delete;
            ~Call()
            {
                if (Callee)
                    Callee.destroy();
            }
        };
        Call await_transform(Routine routine) { return Call(std::move(routine)); }
        // Waits for a task to end, and answers its result or throws its error.
        template <class T>
        auto await_transform(Task<T> task);
    };

    Routine(Routine&& other) noexcept
        : _coroutine(std::exchange(other._coroutine, nullptr)), _innermost(std::move(other._innermost))
    {
    }
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(_coroutine, other._coroutine);
        std::swap(_innermost, other._innermost);
        return *this;
    }
    ~Routine();

    // One step by hand, whatever it waits for; false once it has ended. Passes on its error.
    bool Step();
    bool IsDone() const { return !_coroutine || _coroutine.done(); }
    const Wait& PendingWait() const { return (*_innermost).promise().Pending; }
    // For who lets it run on its own. One that is stepped by hand may lie in the thing itself, which would never end.
    void KeepMemory() { _coroutine.promise().KeepMemory(); }

private:
    std::coroutine_handle<promise_type> _coroutine;
    std::unique_ptr<std::coroutine_handle<promise_type>> _innermost;

    explicit Routine(std::coroutine_handle<promise_type> coroutine);
};

// A started routine, to ask after it or stop it.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    bool IsRunning() const;

private:
    friend class Routines;
    friend class Component;
    std::weak_ptr<struct RunningRoutine> _running;
};
