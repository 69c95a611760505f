/*
 * Decides in each LateUpdate whether the main menu answers, by asking the ClaimsMenu components,
 * and passes the result to the menu's canvases and to the strip's swiping. The other methods hand
 * questions and jumps on to the strip, and do without it if none is set.
 */
#include "MainMenuInputController.h"

#include "ClaimsMenu.h"
#include "HorizontalPageSwipingScrollRect.h"
#include "SlideAnimatedCanvas.h"

#include "engine/interface/CanvasGroup.h"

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
    // A surplus controller destroyed by OnCreated must not clear the reference to the first one.
    if (Instance == this)
        Instance = nullptr;
}

// After all that this frame has opened or closed.
void MainMenuInputController::LateUpdate()
{
    IsInputEnabled = !ClaimsMenu::IsInputTaken();
    for (CanvasGroup* canvas : _mainMenuGraphicRaycasters)
        if (canvas)
            canvas->IsInteractable = IsInputEnabled;
    if (!_mainMenuScrollView)
        return;
    if (IsInputEnabled)
        _mainMenuScrollView->EnableSwipe();
    else
        _mainMenuScrollView->DisableSwipe();
}

bool MainMenuInputController::IsMainMenuOnHomePage() const
{
    return _mainMenuScrollView && _mainMenuScrollView->IsOnStartingPage() && _mainMenuScrollView->IsSwipeSettled();
}

void MainMenuInputController::GoToHomePageImmediate()
{
    // A fixed index, while IsMainMenuOnHomePage goes by the strip's starting page; the two agree
    // only if that page is the third.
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
