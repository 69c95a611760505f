#include "StoreReview.h"

namespace
{
StandIn reviewService("review");
}

Task<Verdict> StoreReview::Request()
{
    return reviewService.Ask();
}

Task<Verdict> StoreReview::Launch()
{
    return reviewService.Ask();
}
