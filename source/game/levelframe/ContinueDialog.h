#pragma once

#include "game/common/config/PromoConfigs.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "services/ProductName.h"

#include <set>

class Camera;
class Text;

namespace Common
{
class CarouselScrollRect;
class QuitPanelController;

// Offers more moves for coins when a level is about to be lost. Giving up first shows what that costs.
class ContinueDialog : public BasePopupDialogController
{
public:
    virtual void Init(Camera* camera, const std::string& sortingLayer = ""); // "" keeps the layer
    using BasePopupDialogController::OpenDialog;
    // The last one goes on with the level after something was bought from the offers.
    virtual void OpenDialog(const Action<>& continueCallback, const Action<>& cancelCallback,
                            const Action<>& openShopCallback, const Action<>& onIAPAddMovesCallback);
    virtual void SetContinueCost(int amount);
    void UpdateCoinCount();

    void OnContinue();
    virtual void OnCancel();
    void OpenShop();
    virtual void RunTutorial(const std::string& /*tutorialName*/, const Action<>& /*onBeginAction*/,
                             const Action<>& /*onCompleteAction*/, bool /*hideCoinsArea*/)
    {
    }

    void HideDialog() override;
    void OnCreated() override;

protected:
    // The mode whose levels count before the offer for those who never paid is made.
    virtual std::string NonPayerLevelGameModeString() const { return ""; }

private:
    Ref<Text> _coinCount;
    Ref<Text> _continueCost;
    Ref<QuitPanelController> _quitPanelController;
    Ref<QuitPanelController> _quitPanelAlternateController;
    bool _useAlternateQuitPanels = false;
    PromoCarouselConfig _defaultConfig;
    PromoCarouselConfig _currentConfig;
    Ref<CarouselScrollRect> _promoCarousel;
    ProductName _nonPayerProductID;
    Action<> _continueCallback;
    Action<> _cancelCallback;
    Action<> _openShopCallback;

    QuitPanelController* GetQuitPanels() const;
    void ShowOffers(const Action<>& onPurchased);
    std::set<std::string> ChooseOffers() const;
    bool MayOffer(const std::string& productID) const;

    FIELDS_OF(BasePopupDialogController, _coinCount, _continueCost, _quitPanelController, _quitPanelAlternateController,
              _useAlternateQuitPanels, _defaultConfig, _promoCarousel, _nonPayerProductID)
    OPERATIONS_OF(BasePopupDialogController, OnContinue, OnCancel, OpenShop)
};
}
