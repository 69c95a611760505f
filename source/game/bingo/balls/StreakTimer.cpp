/*
 * Counts down the time of a ball while the game mode allows it, and passes the share that is left
 * to the ring. Once _timeRemaining is 0 or less, the timer is inactive and each update keeps the
 * ring hidden.
 */
#include "StreakTimer.h"

#include "engine/world/Clock.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Bingo::StreakTimer)

namespace Bingo
{
void StreakTimer::StartTimer()
{
    HasStarted = true;
    _time = _timeRemaining = GameModeBingo::Instance->BallTimer;
    UpdateProgressBar();
}

void StreakTimer::Update()
{
    if (_timeRemaining <= 0)
        return Show(false);
    if (!GameModeBingo::Instance->IsCountingDown())
        return;
    Show(true);
    _timeRemaining -= Clock::GetFrameTime();
    UpdateProgressBar();
}

void StreakTimer::UpdateProgressBar()
{
    // The last frame may take the time below 0; the ring clamps the fraction.
    _progressBar->SetFractionDone(_timeRemaining / _time);
}

void StreakTimer::Restart()
{
    _timeRemaining = _time;
    Show(true);
}

void StreakTimer::Hide()
{
    _timeRemaining = 0;
    Show(false);
}

void StreakTimer::Show(bool shown)
{
    Common::Show(_progressBar, shown);
}
}
