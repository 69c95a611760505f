/*
 * Runs component routines, coroutines whose work is spread over frames. Routines::Start makes the
 * first step at once and keeps the routine in a list; Routines::Step later advances those whose
 * pending wait is over, in a pass during the frame or in one at its end. A routine may await
 * another, and such a chain shares one pointer to its innermost coroutine, which is the one
 * resumed. When that ends, control goes straight back to its caller, within the same step. Stopped
 * routines leave the list only after a pass.
 */
#include "Routine.h"

#include "Clock.h"
#include "Object.h"
#include "Routines.h"
#include "engine/core/Guard.h"

#include <algorithm>

Wait::Wait(NextFrame) : Frame(Clock::GetFrame()) {}
Wait::Wait(::EndOfFrame) : What(For::EndOfFrame), Frame(Clock::GetFrame()) {}
Wait::Wait(Seconds length) : What(For::GameTime), Frame(Clock::GetFrame()), Due(Clock::GetTime() + length.Length) {}
Wait::Wait(RealSeconds length)
    : What(For::RealTime), Frame(Clock::GetFrame()), Due(Clock::GetRealTime() + length.Length)
{
}
Wait::Wait(Until condition) : What(For::Condition), Frame(Clock::GetFrame()), Holds(std::move(condition.Holds)) {}

bool Wait::IsOver(bool atEndOfFrame) const
{
    constexpr double rounding = 1e-6; // 15 frames of 1/60 s are a quarter of a second
    if (What == For::EndOfFrame || atEndOfFrame)
        return What == For::EndOfFrame && atEndOfFrame;
    // These waits last at least until the next frame, even Seconds{0}; only EndOfFrame can end in
    // the frame it began in.
    if (Clock::GetFrame() <= Frame)
        return false;
    switch (What)
    {
    case For::GameTime: return Clock::GetTime() >= Due - rounding;
    case For::RealTime: return Clock::GetRealTime() >= Due - rounding;
    case For::Condition: return Holds();
    default: return true;
    }
}

// --- The coroutine --------------------------------------------------------------------------------------------------

using Handle = std::coroutine_handle<Routine::promise_type>;

std::coroutine_handle<> Routine::promise_type::Finish::await_suspend(Handle self) const noexcept
{
    const Handle caller = self.promise().Caller;
    if (!caller)
        return std::noop_coroutine();
    *self.promise().Innermost = caller;
    return caller;
}

std::coroutine_handle<> Routine::promise_type::Call::await_suspend(Handle self) const noexcept
{
    promise_type& callee = Callee.promise();
    // A callee of the same object needs no hold of its own on that memory.
    if (callee.Self != self.promise().Self)
        callee.KeepMemory();
    callee.Caller = self;
    callee.Innermost = self.promise().Innermost;
    *callee.Innermost = Callee;
    return Callee;
}

// An error of the callee surfaces at the caller's co_await, and so climbs the chain up to Step.
void Routine::promise_type::Call::await_resume() const
{
    if (Callee && Callee.promise().Error)
        std::rethrow_exception(Callee.promise().Error);
}

// On the heap, because the promises point to it and the Routine itself may be moved.
Routine::Routine(Handle coroutine) : _coroutine(coroutine), _innermost(std::make_unique<Handle>(coroutine))
{
    coroutine.promise().Innermost = _innermost.get();
}

Routine::~Routine()
{
    if (_coroutine)
        _coroutine.destroy();
}

bool Routine::Step()
{
    if (IsDone())
        return false;
    _innermost->resume();
    if (!_coroutine.done())
        return true;
    if (const std::exception_ptr error = std::exchange(_coroutine.promise().Error, nullptr))
        std::rethrow_exception(error);
    return false;
}

// --- The scheduler --------------------------------------------------------------------------------------------------

struct RunningRoutine
{
    Ref<Component> Owner;
    Routine Coroutine;
    bool IsStopped = false;
    bool IsStepping = false;
};

namespace
{
std::vector<std::shared_ptr<RunningRoutine>> running;

template <class Test>
void Advance(RunningRoutine& routine, const Test& isDue)
{
    routine.IsStepping = true;
    // Stays false if the step throws, which counts as the end.
    bool goesOn = false;
    Guard([&] { goesOn = !isDue(routine) || routine.Coroutine.Step(); },
          [&]
          {
              const Component* owner = routine.Owner;
              return (owner ? owner->GetObject().GetPath() : "?") + ": a routine";
          });
    // Or-ed, so that a Stop from inside the step isn't undone.
    routine.IsStopped |= !goesOn;
    routine.IsStepping = false;
}
}

bool RoutineHandle::IsRunning() const
{
    const auto routine = _running.lock();
    return routine && !routine->IsStopped;
}

RoutineHandle Routines::Start(Component& owner, Routine routine)
{
    if (!routine.IsDone())
        routine.KeepMemory();
    auto started = std::make_shared<RunningRoutine>(RunningRoutine{&owner, std::move(routine)});
    // In the list before its first step, so that StopAllOf finds it even then.
    running.push_back(started);
    Advance(*started, [](const RunningRoutine&) { return true; });
    RoutineHandle handle;
    handle._running = started;
    return handle;
}

void Routines::Stop(const RoutineHandle& handle)
{
    if (const auto routine = handle._running.lock())
        routine->IsStopped = true;
}

void Routines::StopAllOf(const Component& owner)
{
    for (const auto& routine : running)
        if (routine->Owner == &owner)
            routine->IsStopped = true;
}

void Routines::Step(bool atEndOfFrame)
{
    const std::size_t count = running.size(); // what starts meanwhile has had its first step
    for (std::size_t index = 0; index < count; ++index)
    {
        // A copy, since a routine that starts another may make the vector grow and move its
        // elements.
        const std::shared_ptr<RunningRoutine> routine = running[index];
        if (!routine->Owner)
            routine->IsStopped = true;
        // One that is being stepped must not be resumed again from within.
        if (!routine->IsStopped && !routine->IsStepping)
            Advance(*routine, [atEndOfFrame](const RunningRoutine& one)
                    { return one.Coroutine.PendingWait().IsOver(atEndOfFrame); });
    }
    // One that is still being stepped stays for a later pass, as its coroutine is running.
    std::erase_if(running, [](const auto& routine) { return routine->IsStopped && !routine->IsStepping; });
}

void Routines::Clear()
{
    running.clear();
}
