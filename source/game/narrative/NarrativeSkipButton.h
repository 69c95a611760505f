#pragma once

#include "engine/world/Component.h"

// The way out of a story.
class NarrativeSkipButton : public Component
{
public:
    void Skip();

private:
    OPERATIONS(Skip)
};
