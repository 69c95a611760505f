#pragma once

#include "StandIn.h"

// Knows what brought a player here: an advertisement, or a friend's invitation.
class Attribution
{
public:
    // What it knows, as JSON text. Throws when it doesn't answer.
    static Task<std::string> Start();
    static std::string GetInvitationAddress(); // a short link, which a caller completes
};
