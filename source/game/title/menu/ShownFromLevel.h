#pragma once

#include "engine/world/Component.h"

// Keeps its object back until the player has won some levels: who has just begun sees little beside the game itself.
class ShownFromLevel : public Component
{
public:
    void OnCreated() override;

private:
    int _levelsCompleted = 0;
    FIELDS(_levelsCompleted)
};
