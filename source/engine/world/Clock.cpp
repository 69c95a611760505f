/*
 * Keeps one shared state of game time, which BeginFrame moves on and the getters read. UTC is the
 * system's until SetUtc, then a fixed start plus real time.
 */
#include "Clock.h"

#include <chrono>

namespace
{
struct State
{
    double FrameTime = 0;
    double Time = 0;
    double RealTime = 0;
    long Frame = 0;
    float Scale = 1;
    bool HasOwnUtc = false;
    // UTC when RealTime was 0; used only with HasOwnUtc.
    DateTime UtcAtStart;
};
State state;
}

float Clock::GetFrameTime()
{
    return static_cast<float>(state.FrameTime * state.Scale);
}

float Clock::GetUnscaledFrameTime()
{
    return static_cast<float>(state.FrameTime);
}

double Clock::GetTime()
{
    return state.Time;
}

double Clock::GetRealTime()
{
    return state.RealTime;
}

DateTime Clock::GetUtcNow()
{
    if (state.HasOwnUtc)
        return state.UtcAtStart + TimeSpan::FromSeconds(state.RealTime);
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixSeconds(std::chrono::duration<double>(now).count());
}

long Clock::GetFrame()
{
    return state.Frame;
}

void Clock::SetTimeScale(float scale)
{
    state.Scale = scale;
}

void Clock::BeginFrame(double seconds)
{
    ++state.Frame;
    state.FrameTime = seconds;
    state.Time += seconds * state.Scale;
    state.RealTime += seconds;
}

void Clock::CatchUp(double realTime)
{
    // Never goes back, and leaves scaled time alone.
    state.RealTime = std::max(state.RealTime, realTime);
}

void Clock::SetUtc(DateTime now)
{
    state.HasOwnUtc = true;
    // At RealTime 100, setting 12:00:00 stores 11:58:20, so GetUtcNow gives 12:00:00 again.
    state.UtcAtStart = now - TimeSpan::FromSeconds(state.RealTime);
}

void Clock::Reset()
{
    state = {};
}
