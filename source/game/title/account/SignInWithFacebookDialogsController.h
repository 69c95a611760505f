/*
 * Joins Facebook's login and logout to the shared status dialog.
 */
#pragma once

#include "SignInWithStatusDialogsController.h"

class SignInWithFacebookDialogsController : public SignInWithStatusDialogsController
{
public:
    void RetryLogin() override;
    void OnSignoutClick();

private:
    OPERATIONS_OF(SignInWithStatusDialogsController, OnSignoutClick)
};
