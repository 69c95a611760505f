/*
 * Decides whose copy of a player's data goes on, from facts gathered beforehand; it reads and
 * writes no data itself. Whose copy it is comes first: changes and times count only once the
 * device's copy is the account's own.
 */
#include "CopyChoice.h"

namespace QuorvNakama
{
namespace
{
constexpr double CLOUD_UPDATE_TIME_GRACE_PERIOD = 10; // seconds

Copy ChooseOwnCopy(const TwoCopies& copies)
{
    if (!copies.HasAccountChanged)
        return Copy::OfDevice;
    if (!copies.HasDeviceChanged)
        return Copy::OfAccount;
    if (copies.DeviceLead != 0)
        return copies.DeviceLead > 0 ? Copy::OfDevice : Copy::OfAccount;
    // At equal leads, a device change 10 seconds later still yields to the account; one 10.5
    // seconds later holds.
    return copies.DeviceLaterSeconds > CLOUD_UPDATE_TIME_GRACE_PERIOD ? Copy::OfDevice : Copy::OfAccount;
}
}

Copy ChooseCopy(const TwoCopies& copies)
{
    using enum TwoCopies::Player;
    if (copies.OfDevice == NamedAnother && copies.IsAccountNamed)
        return copies.HasAccountCopy ? Copy::OfAccount : Copy::OfNewPlayer;
    if (copies.OfDevice == NamedAnother || !copies.HasAccountCopy)
        return Copy::OfDevice;
    if (copies.OfDevice == Guest)
        return copies.DeviceLead > 0 ? Copy::OfDevice : Copy::OfAccount;
    return ChooseOwnCopy(copies);
}
}
