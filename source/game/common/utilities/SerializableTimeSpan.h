#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

// A length of time as content writes it.
struct SerializableTimeSpan
{
    int Hour = 0;
    int Minute = 0;
    int Second = 0;
    FIELDS(Hour, Minute, Second)

    TimeSpan GetTimeSpan() const
    {
        return TimeSpan::FromHours(Hour) + TimeSpan::FromMinutes(Minute) + TimeSpan::FromSeconds(Second);
    }
    double GetTotalMinutes() const { return GetTimeSpan().TotalMinutes(); }
    bool SameAs(const SerializableTimeSpan& other) const
    {
        return Hour == other.Hour && Minute == other.Minute && Second == other.Second;
    }
};
