#pragma once

#include "StandIn.h"

// Sign-in with a Facebook account.
class Facebook
{
public:
    static Task<Verdict> Start();
    static bool IsInitialized();
};
