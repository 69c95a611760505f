/*
 * Passes the swipe calls on to CurrentSwipeMode. While none is set, each call logs an error and
 * CheckForSwipe answers NONE, so a drag goes on without a swap.
 */
#include "SwipeManager.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(Match3::SwipeManager)

namespace Match3
{
namespace
{
constexpr const char* NothingSelected = "No swiping implementation selected";
}

void SwipeManager::OnCreated()
{
    Instance = this;
}

void SwipeManager::StartSwiping()
{
    if (CurrentSwipeMode)
        CurrentSwipeMode->StartSwiping();
    else
        Log::Error(NothingSelected);
}

Directions SwipeManager::CheckForSwipe()
{
    if (CurrentSwipeMode)
        return CurrentSwipeMode->CheckForSwipe();
    Log::Error(NothingSelected);
    return Directions::NONE;
}

void SwipeManager::StopSwiping()
{
    if (CurrentSwipeMode)
        CurrentSwipeMode->StopSwiping();
    else
        Log::Error(NothingSelected);
}

// Called by SetSwipeMode when no child has the wanted type; the mode chosen before stays in use.
void SwipeManager::ReportMissing(const std::string& type)
{
    Log::Error("Cannot find swiping implementation: {}", type);
}
}
