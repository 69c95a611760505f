#pragma once

#include "engine/core/Fields.h"

#include <string>

namespace Common
{
// What events count. Goals travel as the names of these and of Match3EventGoalTypes; a goal of levels is also the key
// under which the level counts it.
enum class DefaultEventGoalTypes
{
    Unknown,
    None,
    CompleteLevels,
    WatchAds
};
NAMES(DefaultEventGoalTypes, Unknown, None, CompleteLevels, WatchAds)

// They tell events with the same goal apart. An event may bring a name of its own.
enum class DefaultEventGoalSubTypes
{
    Unknown,
    None,
    SeasonPass1,
    Event1
};
NAMES(DefaultEventGoalSubTypes, Unknown, None, SeasonPass1, Event1)

// Where an event's progress comes from; the names are those of the game modes.
enum class EventGameModeTypes
{
    Meta,
    IAP,
    Match3,
    BlockBlast,
    BubblePop,
    Solitaire,
    Bingo
};
NAMES(EventGameModeTypes, Meta, IAP, Match3, BlockBlast, BubblePop, Solitaire, Bingo)

struct EventGoalSubTypePair
{
    std::string EventGoal;
    std::string SubType; // tells apart two events with the same goal
    FIELDS(EventGoal, SubType)

    bool operator==(const EventGoalSubTypePair&) const = default;
};

// Where the main menu shows an event.
enum class IconLocation
{
    PROGRESSBAR,
    LEFT,
    RIGHT
};
NAMES(IconLocation, PROGRESSBAR, LEFT, RIGHT)

// How an event hands over its rewards.
enum class EventRewardPresentationType
{
    NONE,
    IMMEDIATE,
    DIALOG_AUTO,
    DIALOG_INTERACTIVE,
    DIALOG_CHEST,
    SLOTTED
};
NAMES(EventRewardPresentationType, NONE, IMMEDIATE, DIALOG_AUTO, DIALOG_INTERACTIVE, DIALOG_CHEST, SLOTTED)

// What a reward dialog asks for when it is done.
enum class EventRewardDialogDoneStatus
{
    NONE,
    REMAKE,   // the same dialog again, with the rewards that are left
    NEW_POPUP // later, by the popup queue
};
NAMES(EventRewardDialogDoneStatus, NONE, REMAKE, NEW_POPUP)
}
