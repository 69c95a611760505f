#include "MainMenuInputController.h"

#include "engine/Widgets.h"

REGISTER_COMPONENT(Common::MainMenuInputController)

namespace Common
{
void MainMenuInputController::OnCreated()
{
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

void MainMenuInputController::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
}

void MainMenuInputController::DisableMainMenuInput()
{
    SetInput(false);
}

void MainMenuInputController::EnableMainMenuInput()
{
    SetInput(true);
}

void MainMenuInputController::SetInput(bool enabled)
{
    for (CanvasGroup* canvas : _mainMenuGraphicRaycasters)
        if (canvas)
            canvas->IsInteractable = enabled;
    IsInputEnabled = enabled;
}
}
