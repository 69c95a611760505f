#pragma once

#include "engine/world/Component.h"

// Starts the Facebook service with the game.
class FacebookHandler : public Component
{
public:
    void Initialize();
    static bool IsInitialized();

    void OnCreated() override;
};
