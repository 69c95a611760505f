/*
 * Runs the dialog that lets a player pay to go on with a level. Opening it stores the callbacks,
 * readies the quit panels, refreshes the coins and then shows offers if there is a carousel. The
 * buttons later call the stored callbacks, except that cancelling goes through the quit panels
 * when there are some. Offers are picked from the configured groups, tested against the carousel's
 * pages, and the carousel is told which one to start on.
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
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/shop/shelves/CarouselScrollRect.h"
#include "game/shop/shelves/IAPShopItemBase.h"

#include <algorithm>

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
    if (QuitPanelController* panels = GetQuitPanels())
    {
        // The panels get the cancel callback because OnCancel leaves the matter to them and
        // doesn't call it itself.
        panels->Init(cancelCallback);
        panels->OnOpen();
    }
    UpdateCoinCount();
    OpenDialog();
    // The offer methods use the carousel without a check of their own, so this test must come
    // first.
    if (_promoCarousel)
        ShowOffers(onIAPAddMovesCallback);
}

void ContinueDialog::OnCreated()
{
    BasePopupDialogController::OnCreated();
    // Chosen once at creation; each opening then works from this same config.
    _currentConfig = ContinuePromoCarouselRemoteConfig::Choose(_defaultConfig);
    // Keeps the shown coins right when the store changes them while the dialog is open.
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &ContinueDialog::UpdateCoinCount);
}

void ContinueDialog::HideDialog()
{
    if (_promoCarousel)
        _promoCarousel->PauseAutoScroll();
    BasePopupDialogController::HideDialog();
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
    // The alternate needs both the flag and an assigned panel, or else the usual one is taken.
    // That may be null too, so callers check.
    return _useAlternateQuitPanels && _quitPanelAlternateController ? _quitPanelAlternateController
                                                                    : _quitPanelController;
}

// Offers.

void ContinueDialog::ShowOffers(const Action<>& onPurchased)
{
    // Choose before switching pages off: MayOffer reads the same active flags that the loop below
    // changes.
    const std::set<std::string> chosen = ChooseOffers();
    for (IAPShopItemBase* page : _promoCarousel->Pages())
        if (!chosen.contains(page->ProductID))
            page->SetProductActive(false);
    // Priority decides the focus, not group order: with priorities A, B, C and only B and C
    // chosen, the carousel starts on B.
    const auto focus = std::ranges::find_if(_currentConfig.offer_priority_order,
                                            [&](const std::string& productID) { return chosen.contains(productID); });
    _promoCarousel->StartingProductID = focus == _currentConfig.offer_priority_order.end() ? "" : focus->c_str();
    _promoCarousel->Offer(_currentConfig, onPurchased);
    // Reported only if the carousel is still active after Offer.
    if (_promoCarousel->GetObject().IsActiveSelf() && ContinuePromoCarouselRemoteConfig::Instance)
        ContinuePromoCarouselRemoteConfig::Instance->SendPromoShown();
}

// Of each group the first that may be offered, and that no group before it took.
std::set<std::string> ContinueDialog::ChooseOffers() const
{
    std::set<std::string> chosen;
    for (const OfferGroup& group : _currentConfig.offer_groups)
    {
        // With groups {A, B} and {A, C}, all allowed, the first gives A and the second C, since A
        // is taken. A group with nothing left adds nothing.
        const auto offer = std::ranges::find_if(group.product_ids, [&](const std::string& productID)
                                                { return !chosen.contains(productID) && MayOffer(productID); });
        if (offer != group.product_ids.end())
            chosen.insert(*offer);
    }
    return chosen;
}

bool ContinueDialog::MayOffer(const std::string& productID) const
{
    if (!ProgressionHandler::Exists())
        return false;
    // With a minimum of 10, eight completed levels give 9 and no offer, while nine give 10 and
    // pass.
    if (productID == _nonPayerProductID &&
        ProgressionHandler::Instance()->GetLevelsCompleted(NonPayerLevelGameModeString()) + 1 <
            _currentConfig.nonpayer_level_min)
        return false;
    // A product needs a page that is active and isn't a one-time item already bought.
    return std::ranges::any_of(_promoCarousel->Pages(),
                               [&](const Ref<IAPShopItemBase>& page) {
                                   return page->ProductID == productID && page->IsProductActive() &&
                                          !_promoCarousel->WasOneTimeItemPurchased(*page);
                               });
}
}
