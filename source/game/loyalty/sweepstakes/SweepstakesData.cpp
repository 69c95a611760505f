/*
 * Judges a draw by its configured dates and words what the player reads of it. The dates are
 * parsed anew at each call, and TimeInfo follows from GetStatus, so the text changes as time
 * passes without anything being stored.
 */
#include "SweepstakesData.h"

#include "JsonConverterColor.h"

#include "game/common/time/DateTimeFormatExtensions.h"
#include "game/common/time/LocalClock.h"

namespace
{
std::string WriteDate(const char* before, const std::string& time)
{
    const auto date = DateTimeFormatExtensions::FromIso(time);
    return date ? before + DateTimeFormatExtensions::ToString(*date, "MMMM dnn, yyyy", true) : "";
}
}

// Entries are counted under its id, and a draw whose dates are misread would begin at once or never end.
std::string SweepstakesData::GetFault() const
{
    if (id.empty())
        return "it has no id";
    // An empty time is no fault: without a start the draw has begun, and without an end it goes
    // on.
    for (const std::string& time : {start_time, end_time})
        if (!time.empty() && !DateTimeFormatExtensions::FromIso(time))
            return "\"" + time + "\" is no date";
    return "";
}

SweepstakesData::Status SweepstakesData::GetStatus() const
{
    const DateTime now = LocalClock::GetNow();
    const auto start = DateTimeFormatExtensions::FromIso(start_time);
    const auto end = DateTimeFormatExtensions::FromIso(end_time);
    // Being switched off outweighs the dates, even for a draw that has yet to start.
    if (!active)
        return Status::Ended;
    if (start && *start > now)
        return Status::Upcoming;
    // Both limits belong to the draw: at the exact moment of start_time or end_time it is active.
    return !end || *end >= now ? Status::Active : Status::Ended;
}

std::string SweepstakesData::TimeInfo() const
{
    switch (GetStatus())
    {
    case Status::Upcoming: return WriteDate("Starts ", start_time);
    // A draw that was switched off may have no end date, and then this is "".
    case Status::Ended: return WriteDate("Ended ", end_time);
    // Active is what remains here. Without an end date, the configuration's own wording takes its
    // place.
    default: return DateTimeFormatExtensions::FromIso(end_time) ? WriteDate("Ends ", end_time) : end_date_info;
    }
}

Color SweepstakesData::ThemeColor() const
{
    return JsonConverterColor::Read(theme_color);
}

std::string SweepstakesData::IconImage() const
{
    // A draw that names no picture gets one by its id: "SPRING" gives "SPRING_ICON.png". The three
    // below work alike, but with .jpg.
    return icon_image.empty() ? id + "_ICON.png" : icon_image;
}
std::string SweepstakesData::BannerImage() const
{
    return banner_image.empty() ? id + "_BANNER.jpg" : banner_image;
}
std::string SweepstakesData::Banner2Image() const
{
    return banner2_image.empty() ? id + "_BANNER2.jpg" : banner2_image;
}
std::string SweepstakesData::PrizeImage() const
{
    return prize_image.empty() ? id + "_PREV.jpg" : prize_image;
}
