#pragma once

#include "engine/world/Component.h"

class Image;

namespace Common
{
// Glows at the end of the bar for the longest streak, or while an event multiplies what streaks bring. Then it also
// shows what the event collects.
class WinStreakMultiplierUI : public Component
{
public:
    void ShowGlow();
    void HideGlow();
    void SetupGlow();
    bool SetupGoalIcon();                    // false while no event has one
    static bool ShowEventGoal(Image& image); // or hides it

    void OnStarted() override;

private:
    Ref<Image> _goalImage;
    Ref<Object> _activeGlow;
    bool _alwaysShowGlow = false;

    Routine WaitForGoalIcon();

    FIELDS(_goalImage, _activeGlow, _alwaysShowGlow)
};
}
