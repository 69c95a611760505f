#pragma once

#include "engine/world/Component.h"

// Shows the mailed codes, where the game can: with a real partner they arrive elsewhere, and its object hides.
class LoyaltyMailbox : public Component
{
public:
    void Open();

    void OnCreated() override;

private:
    OPERATIONS(Open)
};
