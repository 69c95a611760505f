#pragma once

#include "engine/Component.h"

// Starts the Facebook service with the game.
class FacebookHandler : public Component
{
public:
    void Initialize();
    static bool IsInitialized();

    void OnCreated() override;
};
