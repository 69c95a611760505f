#pragma once

#include "SignInWithStatusDialogsController.h"

#include "engine/world/Task.h"

// Signing out happens in the device's settings. The game's account is left once the player has read that it did.
class SignInWithAppleStatusDialogsController : public SignInWithStatusDialogsController
{
public:
    void RetryLogin() override;

protected:
    void OnLogoutSuccess() override;

private:
    Task<> LeaveAccount();
};
