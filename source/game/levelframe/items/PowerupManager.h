#pragma once

#include "PowerupUI.h"
#include "engine/world/Template.h"

class Camera;

namespace Common
{
// The row of powerup buttons in a level. Nobody switches it on or off: it asks in every frame whether the powerups may be
// used, and which one the player holds. The mode answers; only during a lesson the row gives out just what is new.
//
// What is in hand glows. Its own button puts it back, and so do Escape, a touch beside the board, and whatever opens over
// the level; another button gives its own instead.
class PowerupManager : public Component
{
public:
    static inline Ref<PowerupManager> Instance;

    // The two events are those of the shop. The level needs neither: it asks whether the shop is open, and waits.
    void Setup(const BoosterAndPowerupGameModeLibrary& settings, int currLevel, const Action<>& onOpenEvent,
               const Action<>& onCloseEvent, const Asset<Template>& powerupShopPrefab = {},
               const Asset<Picture>& addButtonSprite = {}, const Action<>& onPurchaseEvent = {});
    void Setup(const BoosterAndPowerupGameModeLibrary& settings, int currLevel, const Action<>& onOpenEvent,
               const Action<>& onCloseEvent, const Action<>& onPurchaseEvent);

    void ConsumePowerup(int powerupNum, int numToUse);    // a free one costs nothing, once
    void FinishDoUnlock();                                // once powerups may be used
    std::vector<const PowerupUI*> GetNewPowerups() const; // unlocked by this level
    bool IsShopOpen() const;
    void CloseShop();     // when the level ends under it
    void OnIAPUpdateUI(); // after a purchase in the store

    void OnCreated() override;
    void LateUpdate() override;

private:
    std::vector<Ref<PowerupUI>> _powerupSelectables;
    Asset<Template> _powerupShopPopupPrefab;
    Ref<Camera> _shopCamera;
    bool _overrideShopCanvasSortOrder = false;
    int _shopCanvasSortOrder = 0;
    Ref<PowerupShopPopup> _powerupShopPopup;

    void CreateShop();
    bool IsToBePutBack() const;

    FIELDS(_powerupSelectables, _powerupShopPopupPrefab, _shopCamera, _overrideShopCanvasSortOrder,
           _shopCanvasSortOrder)
};
}
