#pragma once

#include "engine/world/Component.h"

// An event's icon on the home page: its title, or that its reward waits.
class InGameEventIcon : public Component
{
public:
    void SetEventCompletionStatus(bool complete);

private:
    Ref<Object> _eventTitlePanel;
    Ref<Object> _eventCompletePanel;

    FIELDS(_eventTitlePanel, _eventCompletePanel)
};
