/*
 * Keeps the runtime's frame steps by phase, and its resets, in lists that are run in the order of
 * their adding.
 */
#include "Phases.h"

#include "engine/core/Guard.h"

#include <map>
#include <vector>

namespace
{
std::map<Phase, std::vector<std::function<void()>>>& Steps()
{
    // Made by the first call: other source files add their parts while their own statics are
    // initialised, in no fixed order.
    static std::map<Phase, std::vector<std::function<void()>>> steps;
    return steps;
}
std::vector<std::function<void()>>& Resets()
{
    static std::vector<std::function<void()>> resets;
    return resets;
}
}

bool Phases::Add(Phase phase, std::function<void()> step)
{
    Steps()[phase].push_back(std::move(step));
    return true;
}

void Phases::Run(Phase phase)
{
    for (const auto& step : Steps()[phase])
        Guard(step, [phase] { return fmt::format("A part of phase {} of the frame", static_cast<int>(phase)); });
}

bool Phases::AddReset(std::function<void()> reset)
{
    Resets().push_back(std::move(reset));
    return true;
}

void Phases::Reset()
{
    for (const auto& reset : Resets())
        reset();
}
