/*
 * Runs the offer to go on with a level and answers its buttons through callbacks given by the
 * caller. OpenDialog() stores these, prepares the quit panels and the coin count, and then opens
 * the popup. The cost isn't part of that and comes through SetContinueCost(). Cancelling goes
 * through the quit panels when there are any, so it may take several clicks.
 */
#include "ContinueDialog.h"

#include "QuitPanelController.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::ContinueDialog)

namespace Common
{
void ContinueDialog::Init(Camera* camera, const std::string& sortingLayer)
{
    _dialogCanvas->DrawnBy = camera;
    if (!sortingLayer.empty())
        _dialogCanvas->SortingLayer = sortingLayer;
}

void ContinueDialog::OpenDialog(const Action<>& continueCallback, const Action<>& cancelCallback,
                                const Action<>& openShopCallback, const Action<>& onIAPAddMovesCallback)
{
    _continueCallback = continueCallback;
    _cancelCallback = cancelCallback;
    _openShopCallback = openShopCallback;
    _addMovesCallback = onIAPAddMovesCallback;
    // The panels need the cancel callback as well, because OnCancel() then hands the click to them
    // and doesn't call it itself.
    if (QuitPanelController* panels = GetQuitPanels())
    {
        panels->Init(cancelCallback);
        panels->OnOpen();
    }
    UpdateCoinCount();
    OpenDialog();
}

void ContinueDialog::SetContinueCost(int amount)
{
    Write(_continueCost, Texts::Number(amount));
}

void ContinueDialog::UpdateCoinCount()
{
    if (ProgressionHandler::Exists())
        Write(_coinCount, Texts::Number(ProgressionHandler::Instance()->GetNumCoins()));
    else
        Log::Error("Missing Progression Handler. Cannot update coin count in ContinueDialog");
}

void ContinueDialog::OnContinue()
{
    _continueCallback();
}

void ContinueDialog::OnCancel()
{
    if (QuitPanelController* panels = GetQuitPanels())
        panels->OnQuitClick();
    else
        _cancelCallback();
}

void ContinueDialog::OpenShop()
{
    _openShopCallback();
}

QuitPanelController* ContinueDialog::GetQuitPanels() const
{
    // Without an alternate controller the usual one serves, even if the flag is set. The result
    // may be null.
    return _useAlternateQuitPanels && _quitPanelAlternateController ? _quitPanelAlternateController
                                                                    : _quitPanelController;
}
}
