#pragma once

#include "engine/world/Component.h"

// Knows which tuning of the levels is in force: the one that the game came with, or a newer one from afar.
class BalanceVersionAnalyticsManager : public Component
{
public:
    static inline Ref<BalanceVersionAnalyticsManager> CurrentInstance;

    static int GetBalanceVersion();
    void ParseFile();

    void OnCreated() override;

private:
    std::string _localBalanceVersionFile; // below content/
    int localBalanceVersion = 0;

    FIELDS(_localBalanceVersionFile)
    WATCH(localBalanceVersion)
};
