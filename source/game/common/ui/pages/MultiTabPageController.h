/*
 * Declares a page with tabs that derived pages can extend by overriding how a tab is shown or
 * hidden, or by reacting to a switch.
 */
#pragma once

#include "BasePageController.h"

#include <vector>

namespace Common
{
// A page of which one tab shows at a time.
class MultiTabPageController : public BasePageController
{
public:
    void SwitchTabs(int nextTabIndex);

    void OnCreated() override;

protected:
    virtual void ShowTabPage(int tabIndex);
    virtual void HideTabPage(int tabIndex);
    // Runs after the new tab is shown, but not for the first tab at creation.
    virtual void SwitchTabsInternal(int /*nextTabIndex*/) {}

private:
    int _firstActiveTabIndex = 0;
    std::vector<Ref<CanvasGroup>> _tabPagesCanvasGroups;
    int _activeTabIndex = 0;

    void SetTab(int tabIndex, bool isShown);

protected:
    FIELDS_OF(BasePageController, _firstActiveTabIndex, _tabPagesCanvasGroups)
    WATCH(_activeTabIndex)
    OPERATIONS(SwitchTabs)
};
}
