#include "LoyaltyWebsite.h"

#include "services/Browser.h"
#include "services/LoyaltyServer.h"

void LoyaltyWebsite::Open(const std::string& page)
{
    Browser::Open(LoyaltyServer::GetWebsite() + page);
}
