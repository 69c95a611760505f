#pragma once

#include "engine/Component.h"

namespace Common
{
// Glows at the end of the bar for the longest streak.
class WinStreakMultiplierUI : public Component
{
public:
    void ShowGlow();
    void HideGlow();
    void SetupGlow();

    void OnStarted() override;

private:
    Ref<Object> _activeGlow;
    bool _alwaysShowGlow = false;

    FIELDS(_activeGlow, _alwaysShowGlow)
};
}
