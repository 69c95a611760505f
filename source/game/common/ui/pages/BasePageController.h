#pragma once

#include "engine/world/Component.h"

#include <string>

class Canvas;
class CanvasGroup;

namespace Common
{
// One of the main menu's pages. The pager shows it while any of it can be seen, and gives it input while it rests.
class BasePageController : public Component
{
public:
    virtual void ShowPage();
    virtual void HidePage();
    virtual void OnPageFocus() {} // the player has turned to it; it may still be gliding in
    virtual void OnPageLoseFocus() {}
    virtual void OnPageSwitch() {} // it has arrived
    virtual void DebugUpdatePage() {}

    void EnablePageInput();
    void DisablePageInput();
    bool IsInputEnabled() const;
    const std::string& GetPageName() const { return _pageName; }

    void OnCreated() override;

protected:
    Ref<Canvas> _pageCanvas;
    Ref<CanvasGroup> _pageCanvasGroup;
    std::string _pageName;

    FIELDS(_pageCanvas, _pageCanvasGroup, _pageName)
};
}
