/*
 * Finds a tab by its stored index, not by its position in the list, and plays its flourish pooled
 * and animated; an unknown index does nothing.
 */
#include "MenuFlourishes.h"

#include "UIFlourish.h"

#include <algorithm>

REGISTER_COMPONENT(Common::MenuFlourishes)

namespace Common
{
void MenuFlourishes::OnCreated()
{
    Instance = this;
}

void MenuFlourishes::ShowFlourish(int tabIndex)
{
    const auto tab = std::ranges::find(_tabs, tabIndex, &MenuTab::TabIndex);
    if (tab != _tabs.end() && tab->Flourish)
        tab->Flourish->Play(true, true);
}
}
