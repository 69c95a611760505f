#pragma once

namespace Common
{
class BaseEventOrganizer;
struct EventGoalIconParameter;

// How the thing that an event collects looks and is called; none when nobody has drawn it.
const EventGoalIconParameter* FindGoalIcon(const BaseEventOrganizer& organizer);
}
