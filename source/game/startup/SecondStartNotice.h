#pragma once

#include "engine/world/Component.h"

// What a second start shows while the game is already open: two would overwrite each other's progress.
class SecondStartNotice : public Component
{
public:
    void Quit();

private:
    OPERATIONS(Quit)
};
