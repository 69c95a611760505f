#pragma once

#include "engine/world/Component.h"

// Starts the Facebook service with the game.
class FacebookHandler : public Component
{
public:
    void Initialize();
    static bool IsInitialized();
    static bool IsLoggedIntoFacebook();
    static bool CanLogOut();                    // also while Facebook doesn't answer
    static std::string GetCurrentAccessToken(); // a secret; "" while nobody is logged in
    // Both end in a dialog that tells how it went.
    static Task<> HandleLogin();  // with Facebook and, through it, to the player's account
    static Task<> HandleLogout(); // of both
    static void Logout();         // of Facebook only

    void OnCreated() override;
    void OnPaused(bool isPaused) override; // a start that failed is tried again when the player comes back

private:
    bool _completedInit = false; // a start has ended, whatever came of it

    Task<> Start();
    static Task<> TryAuthenticate();
};
