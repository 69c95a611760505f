#pragma once

namespace QuorvNakama
{
// The device holds one copy of a player's data, and the account that it is signed in to may hold another.
struct TwoCopies
{
    enum class Player // whose copy the device holds
    {
        Accounts,
        Guest,       // who hasn't signed in with Facebook or Apple yet
        NamedAnother // who has, to another account
    };
    Player OfDevice = Player::Accounts;
    bool IsAccountNamed = false; // Facebook or Apple lead there
    bool HasAccountCopy = false;
    bool HasDeviceChanged = false; // since both last agreed
    bool HasAccountChanged = false;
    int DeviceLead = 0;            // above 0: who plays on the device has got further
    double DeviceLaterSeconds = 0; // by which its latest change is the later one
};

enum class Copy
{
    OfDevice,
    OfAccount,
    OfNewPlayer
};

// Who hasn't changed gives way. If both have, the one that is further holds, then the later one. Nobody gets the copy of
// another named account; who signs out plays on with his own.
Copy ChooseCopy(const TwoCopies& copies);
}
