/*
 * Passes a change of location on as a request for a store review when the new index is odd, such
 * as 1 or 3.
 */
#include "AskForReview.h"

#include "ApplicationRuntime.h"

REGISTER_COMPONENT(AskForReview)

void AskForReview::SendLocationSwitch(const std::string&, int newLocationIndex)
{
    if (newLocationIndex % 2 == 1)
        ApplicationRuntime::RequestApplicationStoreReview();
}
