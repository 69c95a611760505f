/*
 * Starts the base item's flight, then shows the powerup's picture; number 1 is library entry 0.
 */
#include "PowerupRewardItemUI.h"

#include "engine/interface/Image.h"

REGISTER_COMPONENT(Common::PowerupRewardItemUI)

namespace Common
{
void PowerupRewardItemUI::Init(Object* destination, int amount, int numKey)
{
    RewardItemUI::Init(destination, amount, numKey);
    ShowPicture(*_image, _powerupSpriteLibrary, numKey);
}
}
