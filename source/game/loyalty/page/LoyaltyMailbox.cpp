/*
 * Asks the server once, at creation, whether there is a mailbox to open.
 */
#include "LoyaltyMailbox.h"

#include "services/LoyaltyServer.h"

REGISTER_COMPONENT(LoyaltyMailbox)

void LoyaltyMailbox::OnCreated()
{
    GetObject().SetActive(LoyaltyServer::HasMailbox());
}

void LoyaltyMailbox::Open()
{
    LoyaltyServer::OpenMailbox();
}
