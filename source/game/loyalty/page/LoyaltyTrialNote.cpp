/*
 * Asks once, at creation, whether this is a trial, and shows either the note or its counterpart.
 */
#include "LoyaltyTrialNote.h"

#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(LoyaltyTrialNote)

void LoyaltyTrialNote::OnCreated()
{
    const bool isTrial = LoyaltyServer::IsTrial();
    GetObject().SetActive(isTrial);
    if (_standsFor)
        _standsFor->SetActive(!isTrial);
}
