#pragma once

#include "game/common/config/PromoConfigs.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Text;

namespace Common
{
class CarouselScrollRect;

// Sells lives, for coins and in the offers of its carousel. A life that grows back closes it.
class RefillLivesDialog : public BasePopupDialogController
{
public:
    void GetFreeLives() {}
    void UseFreeLives() {}

    void OpenDialog() override;
    void HideDialog() override;
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    static bool BuyLives(); // false when the player can't pay

    virtual void GoOn() = 0; // the player has lives again
    virtual void ShowCoins() = 0;

private:
    Ref<Text> _refillCostText;
    PromoCarouselConfig _defaultConfig;
    PromoCarouselConfig _currentConfig;
    Ref<CarouselScrollRect> _promoCarousel;

    void OnGoodsArrived();
    void OnPurchaseCompleteDialogClosed();

protected:
    FIELDS_OF(BasePopupDialogController, _refillCostText, _defaultConfig, _promoCarousel)
};
}
