#pragma once

#include "engine/core/Fields.h"

namespace Common
{
// The main menu's input, as far as events have taken it. Journeys and dialogs take it too, so events give back only what
// is theirs.
class EventMenuInput
{
public:
    void TakeMenuInput() { _ownsMenuInput = true; } // someone has left it off for the events
    void DisableMainMenuInput();
    void EnableMainMenuInput();

private:
    bool _ownsMenuInput = false;

    WATCH(_ownsMenuInput)
};
}
