#pragma once

#include "engine/world/Component.h"
#include "engine/world/Task.h"

// Sign in with Apple, where the device has it. Elsewhere only the flags below are of use.
class AppleHandler : public Component
{
public:
    static inline Ref<AppleHandler> Instance;
    static constexpr const char* APPLE_USER_ID_KEY = "APPLE_USER_ID_KEY";
    static constexpr const char* APPLE_TOKEN_KEY = "APPLE_TOKEN_KEY"; // among the secrets

    Action<> OnLoginStatusChanged;

    void Initialize(); // looks whether the player is known already
    void SignInWithApple();
    void Forget(); // who was signed in, and the session that came of it

    bool IsPlatformSupported() const { return _isPlatformSupported; }
    bool IsSignedIn() const { return _isSignedIn; }
    bool IsAuthenticating() const { return _isAuthenticating; }
    static std::string GetToken(); // a secret; "" without one

    void OnCreated() override;
    void Update() override;
    void OnDestroyed() override;

private:
    bool _isInitialStatusCheck = true; // later the player himself has signed out
    bool _isInitialized = false;
    bool _isPlatformSupported = false;
    bool _isSignedIn = false;
    bool _isAuthenticating = false;

    void InitializeSignInWithAppleMenu();
    Task<> CheckCredentialStatusForUserID(std::string appleUserID);
    Task<> AttemptQuickLogin();
    Task<> LogIn();
    Task<> TryAuthenticate(std::string token);
    void OnCredentialsRevoked(const std::string& reason);
    void OnSignInFailed();
    void End(bool isSignedIn);

    WATCH(_isPlatformSupported, _isSignedIn, _isAuthenticating)
};
