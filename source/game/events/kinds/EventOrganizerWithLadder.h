#pragma once

#include "StepLadder.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
// Leads an event whose steps are filled one after another. Its dialog opens by itself in the first run, and in later ones
// if the event says so.
template <class EventData, class Event, class Base = BaseEventOrganizer>
class EventOrganizerWithLadder : public EventOrganizerOf<EventData, Event, Base>
{
public:
    bool CeaseIconCollecting = false; // the icon has nothing left to collect

    StepLadder GetLadder() const { return this->_eventInstance->GetLadder(*this->_eventData); }

    bool OpensDialogAutomaticallyAtStart() const override
    {
        return this->_eventData->RepeatOpensDialogAutomaticallyAtStart() || this->_eventInstance->IsFirstRun();
    }
    bool ShouldShowStartingDialog() const override { return this->_eventInstance->GetCumulativeStepProgress(0) <= 0; }
    bool IsStepCompleted(int stepIndex) const override
    {
        return this->_eventInstance->IsStepFull(*this->_eventData, stepIndex);
    }
};
}
