/*
 * Writes a countdown into one of two labels, with days and hours above one day and with hours,
 * minutes and seconds otherwise, and switches the other label off.
 */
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

std::string TimerView::Format(TimeSpan time)
{
    // A time already past shows as "00:00:00" instead of negative parts.
    time = std::max(time, TimeSpan{});
    if (GreaterThanOneDayLeft(time))
        return fmt::format("{}d {}h", time.Days(), time.Hours());
    return fmt::format("{:02}:{:02}:{:02}", time.Hours(), time.Minutes(), time.Seconds());
}

void TimerView::UpdateTimerText(TimeSpan time)
{
    // Takes the same test as Format(), so that the label and the text agree.
    const bool isLong = GreaterThanOneDayLeft(time);
    _daysTimerText->GetObject().SetActive(isLong);
    _hoursTimerText->GetObject().SetActive(!isLong);
    (isLong ? _daysTimerText : _hoursTimerText)->SetContent(Format(time));
}

void TimerView::ShowWord(const std::string& word)
{
    _daysTimerText->GetObject().SetActive(false);
    _hoursTimerText->GetObject().SetActive(true);
    _hoursTimerText->SetContent(word);
}
}
