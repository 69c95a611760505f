#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Camera;
class Text;

namespace Common
{
class QuitPanelController;

// Offers more moves for coins when a level is about to be lost. Giving up first shows what that costs.
class ContinueDialog : public BasePopupDialogController
{
public:
    virtual void Init(Camera* camera, const std::string& sortingLayer = ""); // "" keeps the layer
    using BasePopupDialogController::OpenDialog;
    // The last one is for moves bought in the shop's offers.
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

private:
    Ref<Text> _coinCount;
    Ref<Text> _continueCost;
    Ref<QuitPanelController> _quitPanelController;
    Ref<QuitPanelController> _quitPanelAlternateController;
    bool _useAlternateQuitPanels = false;
    Action<> _continueCallback;
    Action<> _cancelCallback;
    Action<> _openShopCallback;
    Action<> _addMovesCallback;

    QuitPanelController* GetQuitPanels() const;

    FIELDS_OF(BasePopupDialogController, _coinCount, _continueCost, _quitPanelController, _quitPanelAlternateController,
              _useAlternateQuitPanels)
    OPERATIONS_OF(BasePopupDialogController, OnContinue, OnCancel, OpenShop)
};
}
