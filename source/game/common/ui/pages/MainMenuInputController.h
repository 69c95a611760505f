#pragma once

#include "engine/world/Component.h"

#include <string>
#include <vector>

class CanvasGroup;

namespace Common
{
class HorizontalPageSwipingScrollRect;
class SlideAnimatedCanvas;

// The way into the main menu's pages. They answer unless somebody has the menu to himself; see ClaimsMenu.
class MainMenuInputController : public Component
{
public:
    static inline Ref<MainMenuInputController> Instance;

    bool IsInputEnabled = true; // in this frame

    bool IsMainMenuOnHomePage() const; // and at rest
    void GoToHomePageImmediate();
    void GoToPageImmediate(int pageIndex);
    std::string GetCurrentPageName() const;
    SlideAnimatedCanvas* MenuBarCanvas() const;

    void OnCreated() override;
    void LateUpdate() override;
    void OnDestroyed() override;

private:
    std::vector<Ref<CanvasGroup>> _mainMenuGraphicRaycasters; // of the menu's canvases
    Ref<HorizontalPageSwipingScrollRect> _mainMenuScrollView;
    Ref<SlideAnimatedCanvas> _menuBarCanvas;

    FIELDS(_mainMenuGraphicRaycasters, _mainMenuScrollView, _menuBarCanvas)
    WATCH(IsInputEnabled)
};
}
