#pragma once

#include "LmxRecords.h"

#include "engine/device/Preferences.h"

namespace ZQ_Lumiscape
{
// Changes of points that the service has not confirmed, each with its member. They outlast the game, and wait for their
// player while another one is here.
class KeptPoints
{
public:
    // Numbers the change and stores it; without an account it waits until the player signs in to one. One that has a number
    // is here already, or was confirmed.
    static void Add(PointsChangeRequest& change, const std::string& accountNumber);
    static void Confirm(int number);
    static bool Has(int number);

    // How the service knows a change. It stays the same however often the change is sent, or it would count each time.
    struct Transaction
    {
        std::string Id;
        std::string Time; // of the first attempt
    };
    static Transaction GetTransaction(int number);

    // The member's. Those without an account become his.
    static std::vector<PointsChangeRequest> TakeAll(const std::string& accountNumber);
    static void Join(const Preferences::Entries& other); // a copy of the player that gives way
};
}
