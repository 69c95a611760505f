#pragma once

#include "CircularProgressBar.h"

namespace Bingo
{
// Counts down while a ball is the newest. A match in that time feeds the streak; the next ball comes when it is over.
class StreakTimer : public Component
{
public:
    bool HasStarted = false; // once

    void StartTimer();
    void Restart();
    void Hide(); // it is over
    bool IsStreakTimerActive() const { return _timeRemaining > 0; }
    float GetTimeRemaining() const { return _timeRemaining; }
    void UpdateProgressBar();

    void Update() override;

private:
    Ref<CircularProgressBar> _progressBar;
    float _time = 5;
    float _timeRemaining = 0;

    void Show(bool shown);

    FIELDS(_progressBar, _time)
    WATCH(HasStarted, _timeRemaining)
};
}
