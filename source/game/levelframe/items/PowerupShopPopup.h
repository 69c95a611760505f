#pragma once

#include "engine/interface/Canvas.h"
#include "engine/drawing/Camera.h"
#include "ItemShopPopup.h"

namespace Common
{
// Opened by a powerup's button during a level, which waits meanwhile.
class PowerupShopPopup : public ItemShopPopup
{
public:
    void OnOpen(int numKey, const Action<>& onPurchaseEvent);
    void OnClose() override;
    void OnPurchase() override;
    void CloseCoinShop() override; // the player may come back with the powerup: the shop sells bundles
    void SetCamera(Camera* camera, std::optional<int> sortOrder = {});

private:
    Ref<Canvas> _canvas;
    Action<> _onPurchaseEvent;

    FIELDS_OF(ItemShopPopup, _canvas)
    OPERATIONS_OF(ItemShopPopup, OnClose, OnPurchase)
};
}
