/*
 * Switches reward descriptions so that opening one first hides the one before it. Each registered
 * description gets a listener that leads back to the toggle here, which moves the shared active
 * reference.
 */
#include "EventRewardIconDescriptionManager.h"

#include "game/common/sound/SoundManager.h"

namespace Common
{
void EventRewardIconDescriptionManager::Reset()
{
    // Only forgets the description; unlike HideActive, it leaves the panel as it is.
    _activeDescription = nullptr;
    _onOpenAction.Clear();
}

void EventRewardIconDescriptionManager::RegisterIconDescription(EventRewardIconDescription& iconDescription)
{
    Action<> toggle;
    toggle.Add(this, [this, &iconDescription] { ToggleDescriptionPanel(iconDescription); });
    iconDescription.SetOnToggleListener(std::move(toggle));
}

void EventRewardIconDescriptionManager::ToggleDescriptionPanel(EventRewardIconDescription& targetDescription)
{
    // Must be read before HideActive clears the reference, or a second tap would reopen the panel
    // it just closed.
    const bool wasOpen = _activeDescription == &targetDescription;
    HideActive();
    if (!wasOpen)
    {
        _activeDescription = &targetDescription;
        targetDescription.Show(EventRewardIconDescription::CornerAnchor::NONE);
        _onOpenAction();
    }
    SoundManager::SoundManager::TryPlay(wasOpen ? BACK_SFX : CLICK_SFX);
}

void EventRewardIconDescriptionManager::HideActive()
{
    if (_activeDescription)
        _activeDescription->Hide();
    _activeDescription = nullptr;
}
}
