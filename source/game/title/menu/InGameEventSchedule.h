#pragma once

#include "engine/core/DateTime.h"
#include "engine/world/Component.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

// When events of a title come round again. The events that players see have a schedule of their own; this one only
// describes.
enum class InGameEventFrequency
{
    Daily,
    Weekly,
    Monthly,
    Weekdays,
    Weekends,
    SpecificDates
};
NAMES(InGameEventFrequency, Daily, Weekly, Monthly, Weekdays, Weekends, SpecificDates)

enum class MonthsInYear
{
    January = 1,
    February,
    March,
    April,
    May,
    June,
    July,
    August,
    September,
    October,
    November,
    December
};
NAMES(MonthsInYear, January, February, March, April, May, June, July, August, September, October, November, December)

enum class DayOfWeek
{
    Sunday,
    Monday,
    Tuesday,
    Wednesday,
    Thursday,
    Friday,
    Saturday
};
NAMES(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

struct SpecificDates
{
    MonthsInYear SpecificMonth = MonthsInYear::January;
    int SpecificStartDayOfMonth = 1;
    FIELDS(SpecificMonth, SpecificStartDayOfMonth)
};

struct InGameEventDataScriptableObject
{
    std::string _eventName;       // an entry of the menu's texts
    std::string _eventButton;     // the template of the button that opens it
    std::string _eventParameters; // the settings of the event itself
    int _unlockLevel = 1;
    int _days = 0;
    int _hours = 0;
    int _minutes = 0;
    InGameEventFrequency EventFrequency = InGameEventFrequency::Daily;
    DayOfWeek StartDayOfWeek = DayOfWeek::Sunday;
    int StartDayOfMonth = 1;
    std::vector<SpecificDates> SpecificStartDates;
    FIELDS(_eventName, _eventButton, _eventParameters, _unlockLevel, _days, _hours, _minutes, EventFrequency,
           StartDayOfWeek, StartDayOfMonth, SpecificStartDates)
};
SETTINGS_ASSET(InGameEventDataScriptableObject)
