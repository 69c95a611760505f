/*
 * Declares the holder of the one open description and of the action that runs on opening.
 */
#pragma once

#include "EventRewardIconDescription.h"

namespace Common
{
// Keeps at most one description open.
class EventRewardIconDescriptionManager : public Referable
{
public:
    static inline const std::string CLICK_SFX = "button_click";
    static inline const std::string BACK_SFX = "button_click_back";

    void Init(const Action<>& onOpenAction) { _onOpenAction = onOpenAction; }
    void Reset();
    void RegisterIconDescription(EventRewardIconDescription& iconDescription);
    // Toggling the open description only closes it, without the open action; toggling another one
    // closes the first, shows the new one and runs the action.
    void ToggleDescriptionPanel(EventRewardIconDescription& targetDescription);
    void HideActive();
    bool HasActiveDescriptions() const { return static_cast<bool>(_activeDescription); }
    EventRewardIconDescription* ActiveDescription() const { return _activeDescription; }

private:
    Ref<EventRewardIconDescription> _activeDescription;
    Action<> _onOpenAction;
};
}
