#pragma once

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"

#include <string>

class Text;

namespace Common
{
// A countdown: "2d 5h", and "23:05:00" from a day down.
class TimerView : public Component
{
public:
    static bool GreaterThanOneDayLeft(TimeSpan remainingTime);
    static std::string Format(TimeSpan time);

    void UpdateTimerText(TimeSpan time);
    void ShowWord(const std::string& word); // in its place

private:
    Ref<Text> _hoursTimerText;
    Ref<Text> _daysTimerText;

    FIELDS(_hoursTimerText, _daysTimerText)
};
}
