/*
 * Keeps the progress of an offer ladder as a single index, since its steps are taken in order.
 */
#pragma once

#include "game/events/BaseEvent.h"

namespace Common
{
class IAPTreasureEventSaveData : public SaveDataWithSteps<>
{
public:
    /* -1 before the first step is taken. */
    int LastCompletedStepIndex = -1;
    FIELDS_OF(SaveDataWithSteps, LastCompletedStepIndex)
};

class IAPTreasureEvent : public EventWithRecord<IAPTreasureEventSaveData>
{
public:
    IAPTreasureEventSaveData& IAPTreasureEventProgress() { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return false; }
};
}
