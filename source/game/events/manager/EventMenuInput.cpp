/*
 * Switches the main menu's input off and on for events, with one flag that tells whether it is
 * theirs to give back.
 */
#include "EventMenuInput.h"

#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/tutorial/TutorialManager.h"

namespace Common
{
void EventMenuInput::DisableMainMenuInput()
{
    TakeMenuInput();
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->DisableMainMenuInput();
}

// An open dialog gives it back itself.
void EventMenuInput::EnableMainMenuInput()
{
    const bool isTaken = (PopupManager::Instance && PopupManager::Instance->IsPopupOpen()) ||
                         (TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning);
    // While a popup or tutorial is open the flag stays set, so a later call can still give the
    // input back.
    if (!_ownsMenuInput || isTaken)
        return;
    _ownsMenuInput = false;
    if (MainMenuInputController::Instance)
        MainMenuInputController::Instance->EnableMainMenuInput();
}
}
