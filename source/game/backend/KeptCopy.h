#pragma once

#include "CopyOwner.h"

#include "engine/device/Preferences.h"

#include <functional>
#include <optional>
#include <vector>

namespace QuorvNakama
{
// All that a player has on the device, kept while another one plays there: every preference but the device's own. He may
// have won something since it reached his account, or signed out and played on.
struct KeptCopy : Preferences::Entries
{
    static constexpr const char* AllKey = "KEPT_COPIES"; // of all players, by account

    static KeptCopy OfPresentPlayer();
    void PutBack() const;              // in place of all that the present player has
    static void DeletePresentPlayer(); // with his account; those who wait stay

    Common::CopyOwner GetOwner() const;
    void SetOwner(const Common::CopyOwner& owner);

    static std::optional<KeptCopy> Find(const Common::CopyOwner& owner);
    static void Store(const KeptCopy& copy);     // in place of its owner's former one
    static std::optional<KeptCopy> TakeGuests(); // which then waits no more
    static void Forget(const Common::CopyOwner& owner);
    static std::vector<std::string> GetTexts(const std::string& key); // what each player who waits has under it
    // Offers them one after the other, until one was changed.
    static bool ChangeText(const std::string& key, const std::function<bool(std::string&)>& change);
};
}
