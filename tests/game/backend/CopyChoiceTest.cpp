/*
 * Checks ChooseCopy, which decides between a device's and an account's copy of the player's data,
 * against a table of situations. Each row fills in a TwoCopies and names the copy that has to
 * hold. The rows go from changes on one side, through changes on both, to guests and players who
 * differ from the account's.
 */
#include "game/backend/CopyChoice.h"

#include <gtest/gtest.h>

using namespace QuorvNakama;

TEST(CopyChoice, TheCopyThatHoldsIsTheOneThatWouldBeMissed)
{
    using enum TwoCopies::Player;
    struct Case
    {
        const char* What;
        TwoCopies Copies;
        Copy Holds;
    };
    // The start for the rows in which both sides have changed; with puts in the lead and the
    // seconds, so these rows differ in nothing else.
    const TwoCopies bothChanged{
        .HasAccountCopy = true, .HasDeviceChanged = true, .HasAccountChanged = true, .DeviceLaterSeconds = 10};
    // The lead decides first: 1 wins for the device even at 99 seconds earlier. Only at a lead of
    // 0 does time count, and then 10 seconds later still leaves it to the account, while 11 gives
    // it to the device.
    const auto with = [&](int lead, double later)
    {
        TwoCopies copies = bothChanged;
        copies.DeviceLead = lead;
        copies.DeviceLaterSeconds = later;
        return copies;
    };
    // Fields that a row leaves out keep the defaults of TwoCopies. A row that fails prints its
    // What, and the others still run.
    for (const Case& one : {
             // With a change on one side only, neither lead nor time matters: here the device is
             // ahead in both and still gives way.
             Case{"only the account's is newer, though not further",
                  {.HasAccountCopy = true, .HasAccountChanged = true, .DeviceLead = 1, .DeviceLaterSeconds = 99},
                  Copy::OfAccount},
             Case{"only the device's has changed",
                  {.HasAccountCopy = true, .HasDeviceChanged = true, .DeviceLead = -1},
                  Copy::OfDevice},
             Case{"both have, the device's is further", with(1, -99), Copy::OfDevice},
             Case{"both have, the account's is further", with(-1, 99), Copy::OfAccount},
             Case{"both are as far, the device's is hardly later", with(0, 10), Copy::OfAccount},
             Case{"both are as far, the device's is later", with(0, 11), Copy::OfDevice},
             Case{"a guest comes to an account without a copy", {.OfDevice = Guest}, Copy::OfDevice},
             Case{"a guest is further",
                  {.OfDevice = Guest, .IsAccountNamed = true, .HasAccountCopy = true, .DeviceLead = 1},
                  Copy::OfDevice},
             Case{"a guest is as far",
                  {.OfDevice = Guest, .IsAccountNamed = true, .HasAccountCopy = true, .DeviceLaterSeconds = 99},
                  Copy::OfAccount},
             Case{"another named player is further",
                  {.OfDevice = NamedAnother, .IsAccountNamed = true, .HasAccountCopy = true, .DeviceLead = 9},
                  Copy::OfAccount},
             Case{"a new player comes after a named one",
                  {.OfDevice = NamedAnother, .IsAccountNamed = true, .DeviceLead = 9},
                  Copy::OfNewPlayer},
             Case{"a named player signs out",
                  {.OfDevice = NamedAnother, .HasAccountCopy = true, .HasAccountChanged = true, .DeviceLead = -1},
                  Copy::OfDevice},
         })
        EXPECT_EQ(ChooseCopy(one.Copies), one.Holds) << one.What;
}
