#pragma once

#include "engine/world/Component.h"

#include <string>
#include <vector>

class CanvasGroup;

namespace Common
{
class HorizontalPageSwipingScrollRect;
class SlideAnimatedCanvas;

// Freezes the main menu while a dialog, a journey, a tutorial or an event has the screen. Calls are not counted: one
// enable undoes any number of disables.
class MainMenuInputController : public Component
{
public:
    static inline Ref<MainMenuInputController> Instance;

    void DisableMainMenuInput();
    void EnableMainMenuInput();
    bool IsInputEnabled = true;

    bool IsMainMenuOnHomePage() const; // and at rest
    void GoToHomePageImmediate();
    void GoToPageImmediate(int pageIndex);
    std::string GetCurrentPageName() const;
    SlideAnimatedCanvas* MenuBarCanvas() const;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<Ref<CanvasGroup>> _mainMenuGraphicRaycasters; // of the menu's canvases
    Ref<HorizontalPageSwipingScrollRect> _mainMenuScrollView;
    Ref<SlideAnimatedCanvas> _menuBarCanvas;

    void SetInput(bool enabled);

    FIELDS(_mainMenuGraphicRaycasters, _mainMenuScrollView, _menuBarCanvas)
    WATCH(IsInputEnabled)
    OPERATIONS(DisableMainMenuInput, EnableMainMenuInput)
};
}
