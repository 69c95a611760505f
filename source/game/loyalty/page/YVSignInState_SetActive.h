#pragma once

#include "engine/world/Component.h"

// Shows some things to members who are signed in, and others to everybody else.
class YVSignInState_SetActive : public Component
{
public:
    void Update() override;

private:
    std::vector<Ref<Object>> _enableWhenSignedIn;
    std::vector<Ref<Object>> _enableWhenSignedOut;

    FIELDS(_enableWhenSignedIn, _enableWhenSignedOut)
};
