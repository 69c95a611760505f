#pragma once

#include "BasePopupDialogController.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"

class Image;
class Text;

namespace Common
{
// Presents a powerup that the player may use from now on.
class PowerupUnlockedPopup : public BasePopupDialogController
{
public:
    void OnOpen(const BoosterOrPowerupInfo* powerupInfo); // nothing without one

private:
    Ref<Image> _itemImage;
    Ref<Text> _powerupNameText;
    Ref<Text> _descriptionText;

    FIELDS_OF(BasePopupDialogController, _itemImage, _powerupNameText, _descriptionText)
};
}
