#pragma once

#include <string>

// Tells the analytics what a player does with his membership.
class LoyaltyReports
{
public:
    static void Send(const std::string& eventID); // "SignIn", "AccountCreated", "LogOff"
};
