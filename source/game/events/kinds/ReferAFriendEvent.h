/*
 * A plain step record with automatic rewards; the moment a friend was told is kept by the
 * progression handler instead.
 */
#pragma once

#include "game/events/BaseEvent.h"

namespace Common
{
using ReferAFriendEventSaveData = SaveDataWithSteps<>;

class ReferAFriendEvent : public EventWithRecord<ReferAFriendEventSaveData>
{
public:
    bool AutomaticallyGiveRewards() const override { return true; }
};
}
