#include "LoyaltyTrialNote.h"

#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(LoyaltyTrialNote)

void LoyaltyTrialNote::OnCreated()
{
    GetObject().SetActive(LoyaltyServer::IsTrial());
}
