/*
 * Keeps the state that the lives counters show and watches two timers, the growth of the next life
 * and the end of infinite lives. The lives themselves belong to ProgressionHandler; this class
 * copies their number and asks for growth when a period is over. Until UpdateState or its
 * flourishing twin has run, both counts are 0, so Update finds no life to grow.
 */
#include "NewLivesTimerManager.h"

#include "ProgressionHandler.h"
#include "StatDescriptions.h"
#include "engine/world/Clock.h"
#include "game/common/singletons/BecomeInstance.h"

namespace Common
{
void NewLivesTimerManager::OnCreated()
{
    BecomeInstance(Instance, *this);
}

void NewLivesTimerManager::Update()
{
    if (_livesState.LivesRegenRunning())
    {
        if (GetLivesRegenTimeRemaining() > TimeSpan{})
            return;
        // The order matters: the life grows first, then the copy is refreshed, and the listeners
        // come last so that they find the new number in LivesState.
        RegenerateLife();
        UpdateNumLives();
        _onLivesRegen();
    }
    else if (_livesState.InfiniteLivesRunning && GetInfiniteLivesTimeRemaining() <= TimeSpan{})
        StopInfiniteLives();
}

void NewLivesTimerManager::UpdateState()
{
    UpdateState_Internal();
    _livesState.Flourish = false;
}

void NewLivesTimerManager::UpdateState_Flourish()
{
    UpdateState_Internal();
    _livesState.Flourish = true;
}

void NewLivesTimerManager::UpdateState_Internal()
{
    UpdateNumLives();
    TryStartInfiniteLives();
}

void NewLivesTimerManager::UpdateNumLives()
{
    // Without a player the last known numbers stay.
    if (!ProgressionHandler::Exists())
        return;
    _livesState.NumLives = ProgressionHandler::Instance()->GetNumLives();
    _livesState.MaxLives = ProgressionHandler::Instance()->GetMaxLives();
}

void NewLivesTimerManager::TryStartInfiniteLives()
{
    if (!ProgressionHandler::Exists())
        return;
    _infiniteLivesEndTime =
        ProgressionHandler::Instance()->GetInfiniteEndTime(StatDescriptions::INFINITE_LIVES_END_TIME);
    // An end that has passed doesn't clear the flag here; that is left to StopInfiniteLives.
    if (GetInfiniteLivesTimeRemaining() <= TimeSpan{})
        return;
    UpdateNumLives();
    _livesState.InfiniteLivesRunning = true;
}

void NewLivesTimerManager::StopInfiniteLives()
{
    _livesState.InfiniteLivesRunning = false;
    _infiniteLivesEndTime = {};
}

void NewLivesTimerManager::RegenerateLife()
{
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->RegenerateLives();
}

TimeSpan NewLivesTimerManager::GetLivesRegenTimeRemaining() const
{
    return ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetLivesRegenerationTimeRemaining()
                                        : TimeSpan{};
}

TimeSpan NewLivesTimerManager::GetInfiniteLivesTimeRemaining() const
{
    return _infiniteLivesEndTime - Clock::GetUtcNow();
}
}

REGISTER_COMPONENT(Common::NewLivesTimerManager)
