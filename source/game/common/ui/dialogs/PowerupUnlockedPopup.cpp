/*
 * Fills the popup from the powerup's data, then opens it.
 */
#include "PowerupUnlockedPopup.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "game/common/ui/Parts.h"

#include <cctype>

REGISTER_COMPONENT(Common::PowerupUnlockedPopup)

namespace Common
{
void PowerupUnlockedPopup::OnOpen(const BoosterOrPowerupInfo* powerupInfo)
{
    if (!powerupInfo)
        return;
    std::string name = powerupInfo->Name;
    // Drops punctuation without a blank in its place: "Color-Bomb" becomes "ColorBomb". The
    // unsigned char matters, as ispunct is undefined for most negative values.
    std::erase_if(name, [](unsigned char letter) { return std::ispunct(letter); });
    Write(_powerupNameText, name);
    Write(_descriptionText, powerupInfo->BuyDescription);
    if (_itemImage)
        _itemImage->Sprite = powerupInfo->Texture;
    OpenDialog();
}
}
