#pragma once

#include "engine/Component.h"

#include <vector>

class CanvasGroup;

namespace Common
{
// Freezes the main menu while a dialog, a journey, a tutorial or an event has the screen. Calls are not counted: one
// enable undoes any number of disables.
class MainMenuInputController : public Component
{
public:
    static inline Ref<MainMenuInputController> Instance;

    void DisableMainMenuInput();
    void EnableMainMenuInput();
    bool IsInputEnabled = true;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<Ref<CanvasGroup>> _mainMenuGraphicRaycasters; // of the menu's canvases

    void SetInput(bool enabled);

    FIELDS(_mainMenuGraphicRaycasters)
    WATCH(IsInputEnabled)
    OPERATIONS(DisableMainMenuInput, EnableMainMenuInput)
};
}
