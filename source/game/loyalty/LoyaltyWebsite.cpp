/*
 * Opens a page of the website in the browser, or does nothing without a website address.
 */
#include "LoyaltyWebsite.h"

#include "services/Browser.h"
#include "services/LoyaltyServer.h"

void LoyaltyWebsite::Open(const std::string& page)
{
    if (const std::string website = LoyaltyServer::GetWebsite(); !website.empty())
        Browser::Open(website + page);
}
