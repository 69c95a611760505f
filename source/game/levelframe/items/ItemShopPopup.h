/*
 * Common base of the popups that sell a booster or powerup for coins. Init supplies the library, a
 * derived class finds its item there and calls Show, and its OnPurchase asks CanPay before it
 * delivers. This class handles the display and the detour through the coin shop; what opening,
 * closing and buying mean is left to the derived class.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/world/Task.h"
#include "engine/world/Template.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"

namespace Common
{
class ShopDialogController;

// Sells one pack of an item for coins.
class ItemShopPopup : public Component
{
public:
    // The animator's controller has to know triggers of these names.
    static inline const std::string SHOW_COINS_TRIGGER = "SHOW";
    static inline const std::string HIDE_COINS_TRIGGER = "HIDE";

    virtual void Init(const ItemInfos& library, const Action<>& onOpenEvent, const Action<>& onCloseEvent);
    virtual void OnClose() = 0;
    virtual void OnPurchase() = 0;
    // Null when the library has no such item; callers check before they show it.
    const BoosterOrPowerupInfo* GetItemInfo(int numKey) const { return FindItem(_itemInfos, numKey); }
    virtual void CloseCoinShop(); // bound to the coin shop's closing
    void CloseAll();              // the coin shop too, whichever is open
    bool IsOpen() const;          // either
    void OnCreated() override;

protected:
    // Stored by Init but not raised in this class. A derived popup that wants them calls them
    // itself.
    Action<> _onOpenEvent;
    Action<> _onCloseEvent;
    // Set by Show and kept through Hide, so that it is still there when the coin shop closes.
    std::optional<BoosterOrPowerupInfo> _currItemInfo;

    void Show(const BoosterOrPowerupInfo& item);
    void Hide();
    // False, with the coin shop open, when the player can't pay.
    bool CanPay();
    virtual bool DarkensCoinShop() const { return true; }

private:
    Ref<Image> _itemImage;
    Ref<Animator> _animator;
    Ref<Text> _titleText;
    Ref<Text> _descriptionText;
    Ref<Text> _buyCostText;
    Ref<Text> _earnedAmountText;
    Ref<Text> _coinCountText;
    bool _showCoinCount = true;
    Asset<Template> _shopDialogPrefab;
    ItemInfos _itemInfos;
    // Empty until the player first runs short of coins, then kept for the next time.
    Ref<ShopDialogController> _instantiatedShopDialog;

    void OpenCoinShop();
    void ShowCoinCount(bool shown);
    void RefreshCoinCount();

protected:
    FIELDS(_itemImage, _animator, _titleText, _descriptionText, _buyCostText, _earnedAmountText, _coinCountText,
           _showCoinCount, _shopDialogPrefab)
    OPERATIONS(OnClose, OnPurchase, CloseCoinShop)
};
}
