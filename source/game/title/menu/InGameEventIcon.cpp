/*
 * Shows one of two panels, depending on whether the event is complete.
 */
#include "InGameEventIcon.h"

REGISTER_COMPONENT(InGameEventIcon)

void InGameEventIcon::SetEventCompletionStatus(bool complete)
{
    _eventTitlePanel->SetActive(!complete);
    _eventCompletePanel->SetActive(complete);
}
