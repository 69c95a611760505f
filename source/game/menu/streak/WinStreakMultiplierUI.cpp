/*
 * Controls the multiplier's glow and its event icon. The glow is decided once at the start and can
 * be switched later, while a routine keeps asking for the icon until there is one.
 */
#include "WinStreakMultiplierUI.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/Image.h"
#include "game/common/ui/Parts.h"
#include "game/events/manager/EventManager.h"

REGISTER_COMPONENT(Common::WinStreakMultiplierUI)

namespace Common
{
void WinStreakMultiplierUI::OnStarted()
{
    StartRoutine(WaitForGoalIcon());
    SetupGlow();
}

void WinStreakMultiplierUI::SetupGlow()
{
    const EventManager* events = EventManager::Instance;
    Show(_activeGlow, _alwaysShowGlow || (events && events->WinStreakMultiplierActive));
}

bool WinStreakMultiplierUI::SetupGoalIcon()
{
    // A missing image counts as done, or the routine would ask for ever.
    return !_goalImage || ShowEventGoal(*_goalImage);
}

bool WinStreakMultiplierUI::ShowEventGoal(Image& image)
{
    const EventManager* events = EventManager::Instance;
    const Asset<Picture> icon = events ? events->GetInGameCollectionEventGoalIcon(true) : Asset<Picture>();
    if (icon)
        image.Sprite = icon;
    Show(&image, static_cast<bool>(icon));
    return static_cast<bool>(icon);
}

Routine WinStreakMultiplierUI::WaitForGoalIcon()
{
    bool isSetUp = SetupGoalIcon();
    co_await Seconds{1};
    // Attempts come at the start, after 1 second, then every 10 seconds until one succeeds.
    while (!isSetUp)
    {
        isSetUp = SetupGoalIcon();
        co_await Seconds{10};
    }
}

void WinStreakMultiplierUI::ShowGlow()
{
    Show(_activeGlow, true);
}

void WinStreakMultiplierUI::HideGlow()
{
    Show(_activeGlow, false);
}
}
