#pragma once

#include "engine/core/DateTime.h"
#include "engine/drawing/Color.h"
#include "game/common/config/ABTesting_Base.h"

#include <optional>
#include <string>
#include <vector>

// One prize draw, as the remote configuration describes it.
struct SweepstakesData
{
    enum class Status
    {
        Upcoming = 0,
        Active = 1,
        Ended = 2
    };

    bool active = false; // switched on at all
    std::string id;
    std::string start_time; // these two as "2030-05-17T12:00:00", or empty
    std::string end_time;
    int plays_per_submit = 10; // won levels for an entry
    std::string theme_color = "#FFFFFF";
    std::string banner_title;
    std::string banner_subtitle;
    std::string end_date_info;
    std::string icon_image;
    std::string banner_image;
    std::string banner2_image;
    std::string prize_image;
    std::string description;
    std::string entry_instructions;
    std::string play_instructions;
    std::string legal_info;
    std::string rules_link; // open it with Browser, which refuses what is no web address

    std::string GetFault() const; // why it can't be held; "" when it can
    Status GetStatus() const;     // by the player's own clock
    std::string TimeInfo() const; // "Ends March 1st, 2030"
    Color ThemeColor() const;
    // Names for SweepstakesRegistrar::ApplyImageToWidget
    std::string IconImage() const;
    std::string BannerImage() const;
    std::string Banner2Image() const;
    std::string PrizeImage() const;

    FIELDS(active, id, start_time, end_time, plays_per_submit, theme_color, banner_title, banner_subtitle,
           end_date_info, icon_image, banner_image, banner2_image, prize_image, description, entry_instructions,
           play_instructions, legal_info, rules_link)
};
NAMES(SweepstakesData::Status, Upcoming, Active, Ended)

struct SweepstakesConfig : ABTesting_Base::ABTestCommonInfo
{
    std::vector<SweepstakesData> sweepstakes;
    bool display_coming_soon = true;
    bool display_home_icon = false;
    FIELDS_OF(ABTestCommonInfo, sweepstakes, display_coming_soon, display_home_icon)
};

struct SweepstakesSaveData
{
    std::vector<std::string> SweepstakesSeen; // in the list
    std::vector<std::string> SweepstakesPopupsShown;
    FIELDS(SweepstakesSeen, SweepstakesPopupsShown)
};
