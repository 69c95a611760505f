#pragma once

#include "StatsCache.h"
#include "engine/world/Component.h"

namespace Common
{
// Holds the tally of a level from its load to the main menu's last step after it.
class InGameStats : public Component
{
public:
    static inline Ref<InGameStats> Instance;
    Common::StatsCache StatsCache;

    void ClearCache() { StatsCache.Clear(); }

    void OnCreated() override;
};
}
