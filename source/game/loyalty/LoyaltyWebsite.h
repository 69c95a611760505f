#pragma once

#include <string>

// The pages of the loyalty programme's web site.
class LoyaltyWebsite
{
public:
    static void Open(const std::string& page); // "help"
};
