#include "TimerView.h"

#include "engine/interface/Text.h"

#include <algorithm>
#include <fmt/format.h>

REGISTER_COMPONENT(Common::TimerView)

namespace Common
{
bool TimerView::GreaterThanOneDayLeft(TimeSpan remainingTime)
{
    return remainingTime > TimeSpan::FromDays(1);
}

void TimerView::UpdateTimerText(TimeSpan time)
{
    time = std::max(time, TimeSpan{});
    const bool isLong = GreaterThanOneDayLeft(time);
    _daysTimerText->GetObject().SetActive(isLong);
    _hoursTimerText->GetObject().SetActive(!isLong);
    if (isLong)
        _daysTimerText->SetContent(fmt::format("{}d {}h", time.Days(), time.Hours()));
    else
        _hoursTimerText->SetContent(fmt::format("{:02}:{:02}:{:02}", time.Hours(), time.Minutes(), time.Seconds()));
}
}
