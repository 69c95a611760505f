#include "MainMenuInputController.h"

#include "engine/interface/CanvasGroup.h"
#include "HorizontalPageSwipingScrollRect.h"
#include "SlideAnimatedCanvas.h"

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
    if (_mainMenuScrollView)
        _mainMenuScrollView->DisableSwipe();
    SetInput(false);
}

void MainMenuInputController::EnableMainMenuInput()
{
    if (_mainMenuScrollView)
        _mainMenuScrollView->EnableSwipe();
    SetInput(true);
}

void MainMenuInputController::SetInput(bool enabled)
{
    for (CanvasGroup* canvas : _mainMenuGraphicRaycasters)
        if (canvas)
            canvas->IsInteractable = enabled;
    IsInputEnabled = enabled;
}

bool MainMenuInputController::IsMainMenuOnHomePage() const
{
    return _mainMenuScrollView && _mainMenuScrollView->IsOnStartingPage() && _mainMenuScrollView->IsSwipeSettled();
}

void MainMenuInputController::GoToHomePageImmediate()
{
    GoToPageImmediate(2);
}

void MainMenuInputController::GoToPageImmediate(int pageIndex)
{
    if (_mainMenuScrollView)
        _mainMenuScrollView->GoToPageImmediate(pageIndex, false);
}

std::string MainMenuInputController::GetCurrentPageName() const
{
    return _mainMenuScrollView ? _mainMenuScrollView->GetCurrentPageName() : "";
}

SlideAnimatedCanvas* MainMenuInputController::MenuBarCanvas() const
{
    return _menuBarCanvas;
}
}
