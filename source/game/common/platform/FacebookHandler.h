#pragma once

#include "engine/world/Component.h"

// Starts the Facebook service with the game.
class FacebookHandler : public Component
{
public:
    void Initialize();
    static bool IsInitialized();
    static bool IsLoggedIntoFacebook();
    static std::string GetCurrentAccessToken(); // a secret; "" while nobody is logged in
    static void Logout();

    void OnCreated() override;
};
