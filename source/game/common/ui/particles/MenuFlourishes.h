#pragma once

#include "engine/world/Component.h"

#include <vector>

namespace Common
{
class UIFlourish;

struct MenuTab
{
    int TabIndex = 0;
    Ref<UIFlourish> Flourish;
    FIELDS(TabIndex, Flourish)
};

// Shows on which tab of the main menu a reward has landed.
class MenuFlourishes : public Component
{
public:
    static inline Ref<MenuFlourishes> Instance;

    void ShowFlourish(int tabIndex);

    void OnCreated() override;

private:
    std::vector<MenuTab> _tabs;

    FIELDS(_tabs)
};
}
