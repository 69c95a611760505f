#pragma once

#include "KnowsPlayer.h"
#include "StatsCache.h"
#include "engine/world/Component.h"

#include <vector>

namespace Common
{
// Holds the tally of a level, from the moment in which its mode stands to the main menu's last step after it.
class InGameStats : public Component, public KnowsPlayer
{
public:
    static inline Ref<InGameStats> Instance;
    Common::StatsCache StatsCache;

    // Each attempt has a tally of its own. Only the boosters that were ordered for it come along.
    void BeginAttempt(const std::string& gameMode);
    std::vector<std::string> TakeBoosters();  // those ordered, by their keys; they are handed out once
    void ClearCache() { StatsCache.Clear(); } // the menu has counted it up

    void OnPlayerChanged() override { ClearCache(); }
    void OnCreated() override;
};
}
