/*
 * Moves a call-to-action button into the icon column on the left or right of the home page, then
 * has that column rescaled. With NONE, or without an EventDialogFactory, the button stays put.
 */
#include "AllMainMenuCTAs.h"

#include "game/events/manager/EventDialogFactory.h"

REGISTER_COMPONENT(Common::CTAButton)
REGISTER_COMPONENT(Common::AllMainMenuCTAs)

namespace Common
{
void AllMainMenuCTAs::ShowCTA(CTAButton& button, CTALocation location)
{
    EventDialogFactory* places = EventDialogFactory::Instance;
    if (location == CTALocation::NONE || !places)
        return;
    // NONE has already returned, so anything but LEFT means RIGHT.
    button.GetObject().SetParent(location == CTALocation::LEFT ? places->LeftSideIconsParent()
                                                               : places->RightSideIconsParent());
    button.GetObject().SetLocalScale(1);
    places->ScaleIcons(location == CTALocation::LEFT ? IconLocation::LEFT : IconLocation::RIGHT, 0);
}
}
