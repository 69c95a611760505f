#pragma once

#include "engine/device/Preferences.h"

#include <optional>

namespace QuorvNakama
{
// All that a player has on the device, kept while another one plays there: every preference but the device's own. He may
// have won something since it reached his account, or signed out and played on.
struct KeptCopy : Preferences::Entries
{
    static constexpr const char* AllKey = "KEPT_COPIES"; // of all players, by account

    static KeptCopy OfPresentPlayer();
    void PutBack() const; // in place of all that the present player has

    static std::optional<KeptCopy> Find(const std::string& account);
    static void Store(const std::string& account, const KeptCopy& copy);
    static void Forget(const std::string& account);
    static std::vector<std::string> GetTexts(const std::string& key); // what each player who waits has under it
};
}
