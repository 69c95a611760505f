/*
 * Keeps one tab of a page visible by setting the alpha and the clicks of each tab's canvas group.
 * SwitchTabs hides the old tab before it shows the new one, then calls the hook for derived pages.
 */
#include "MultiTabPageController.h"

#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(Common::MultiTabPageController)

namespace Common
{
void MultiTabPageController::OnCreated()
{
    BasePageController::OnCreated();
    for (int tab = 0; tab < static_cast<int>(_tabPagesCanvasGroups.size()); ++tab)
        HideTabPage(tab);
    _activeTabIndex = _firstActiveTabIndex;
    // Called directly, because SwitchTabs would return at once for the index that is already
    // active.
    ShowTabPage(_activeTabIndex);
}

void MultiTabPageController::SwitchTabs(int nextTabIndex)
{
    if (nextTabIndex == _activeTabIndex)
        return;
    HideTabPage(_activeTabIndex);
    _activeTabIndex = nextTabIndex;
    ShowTabPage(_activeTabIndex);
    SwitchTabsInternal(nextTabIndex);
}

void MultiTabPageController::ShowTabPage(int tabIndex)
{
    SetTab(tabIndex, true);
}

void MultiTabPageController::HideTabPage(int tabIndex)
{
    SetTab(tabIndex, false);
}

void MultiTabPageController::SetTab(int tabIndex, bool isShown)
{
    // An index outside the list, or an empty list, changes nothing.
    if (tabIndex < 0 || tabIndex >= static_cast<int>(_tabPagesCanvasGroups.size()))
        return;
    CanvasGroup& tab = *_tabPagesCanvasGroups[static_cast<std::size_t>(tabIndex)];
    tab.Alpha = isShown ? 1.0f : 0.0f;
    tab.StopsClicks = isShown;
}
}
