/*
 * Passes a press of the skip button to the manager, if there is one.
 */
#include "NarrativeSkipButton.h"

#include "NarrativeManager.h"

REGISTER_COMPONENT(NarrativeSkipButton)

void NarrativeSkipButton::Skip()
{
    if (Common::NarrativeKit::NarrativeManager::Instance)
        Common::NarrativeKit::NarrativeManager::Instance->Skip();
}
