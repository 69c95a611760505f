#pragma once

#include "engine/core/Fields.h"

namespace Common
{
// The stages that all events go through while the main menu is shown: one a frame, round and round.
enum class EventUpdateState
{
    None,
    ActivateRunningEvents,
    UpdateRunningEvents,
    PostUpdateRunningEvents,
    EndCompletedEvents,
    CheckPendingEvents,
    CheckExpiredEvents,
    EndExpiredEvents,
    StartQueuedEvents
};
NAMES(EventUpdateState, None, ActivateRunningEvents, UpdateRunningEvents, PostUpdateRunningEvents, EndCompletedEvents,
      CheckPendingEvents, CheckExpiredEvents, EndExpiredEvents, StartQueuedEvents)
}
