/*
 * Lets the base finish the item first, then adds its amount to the menu's star text and reports
 * the landing.
 */
#include "StarRewardItemUI.h"

#include "game/menu/MainMenuMetaController.h"

REGISTER_COMPONENT(Common::StarRewardItemUI)

namespace Common
{
void StarRewardItemUI::Complete()
{
    RewardItemUI::Complete();
    MainMenuMetaController* menu = MainMenuMetaController::Instance;
    if (!menu)
        return;
    menu->AddToStarText(_amount, _flourishOnArrival);
    menu->StarsCompleted();
}
}
