#pragma once

#include "engine/core/Named.h"

// What content says of events by name.
namespace Common
{
struct EventGoal; // one of DefaultEventGoalTypes or Match3EventGoalTypes
using EventGoalName = Named<EventGoal>;

struct EventFile; // in content/settings/events
using EventFileName = Named<EventFile>;

struct EventDialog; // in content/settings/EventDialogs.json
using EventDialogName = Named<EventDialog>;
}

template <>
struct AssetSource<Common::EventGoal>
{
    static bool Exists(const std::string& name);
};

template <>
struct AssetSource<Common::EventFile>
{
    static bool Exists(const std::string& name) { return Assets::Exists("settings/events/" + name + ".json"); }
};

template <>
struct AssetSource<Common::EventDialog>
{
    static bool Exists(const std::string& name);
};
