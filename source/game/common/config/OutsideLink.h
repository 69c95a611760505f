#pragma once

#include "engine/world/Component.h"

namespace Common
{
// A link or button that leads out of the game. It hides while the studio has not said where to.
class OutsideLink : public Component
{
public:
    enum class Page
    {
        Terms,
        Privacy,
        Support,
        Store,
        Loyalty // the programme's website
    };
    static std::string GetAddress(Page page); // "" when there is none that Browser would open

    void OnCreated() override;

private:
    Page _leadsTo = Page::Terms;

    void ShowOrHide();

    FIELDS(_leadsTo)
};
NAMES(OutsideLink::Page, Terms, Privacy, Support, Store, Loyalty)
}
