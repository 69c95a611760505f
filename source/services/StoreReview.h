#pragma once

#include "StandIn.h"

// The store's own rating dialog. Whether it shows one is its decision.
class StoreReview
{
public:
    static Task<Verdict> Request();
    static Task<Verdict> Launch();
};
