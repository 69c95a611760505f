#pragma once

#include "StandIn.h"

#include <string>

// Sign-in with a Facebook account. The local stand-in knows one person, who agrees to everything it is told to agree to;
// who is logged in stays so until he logs out.
class Facebook
{
public:
    static Task<Verdict> Start();
    static bool IsInitialized();

    static Task<bool> LogIn(); // false when the player thinks better of it
    static void LogOut();
    static std::string GetAccessToken(); // a secret; "" while nobody is logged in
};
