#pragma once

#include "StandIn.h"

// The account that the other online services hang on.
class CoreServices
{
public:
    static Task<Verdict> Start();
    // Refused counts as reachable: something answered.
    static Task<Verdict> ProbeConnection();

    static bool IsSignedIn();
    static Task<Verdict> SignInAnonymously();
};
