#pragma once

#include "engine/world/Component.h"

// Its text calls the moves what the counter of the level calls them: "Out of {0}!" says balls in bingo.
class MovesWord : public Component
{
public:
    void OnCreated() override;
};
