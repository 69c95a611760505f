#pragma once

#include "engine/core/Fields.h"

#include <optional>
#include <string>
#include <vector>

namespace QuorvNakama
{
// A player's copy, kept on the device while another one plays there. He may have won something since it reached his
// account, or signed out and played on.
struct KeptCopy
{
    static inline const std::string AllKey = "KEPT_COPIES"; // of all players, by account

    struct Record
    {
        std::string Key;
        std::string Data;
        FIELDS(Key, Data)
    };
    std::vector<Record> Records; // as the server would have them
    std::string OtherProgress;   // of which it knows nothing
    std::string ChangeTime;
    std::string Version; // that his account held when the device left it
    std::string AgreedSum;
    FIELDS(Records, OtherProgress, ChangeTime, Version, AgreedSum)

    std::string GetData(const std::string& key) const; // "" when there is none

    static std::optional<KeptCopy> Find(const std::string& account);
    static void Store(const std::string& account, const KeptCopy& copy);
    static void Forget(const std::string& account);
};
}
