#include "StoreReview.h"

namespace
{
StandIn standIn("review");
}

Task<Verdict> StoreReview::Request()
{
    return standIn.Ask();
}

Task<Verdict> StoreReview::Launch()
{
    return standIn.Ask();
}
