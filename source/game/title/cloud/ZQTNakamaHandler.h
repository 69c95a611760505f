#pragma once

#include "game/backend/NakamaHandler.h"

// The Facebook adapter starts anew when the player returns, and may then know the token to sign in with.
class ZQTNakamaHandler : public QuorvNakama::NakamaHandler
{
protected:
    Task<> WaitForServices() override;
};
