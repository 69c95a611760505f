#pragma once

#include "RefillLivesDialog.h"

class Text;

namespace Common
{
class CoinsHUDView;

enum class LivesDialogContext
{
    OutOfLives, // the player wanted to play: the level's dialog comes back
    ButtonPress
};
NAMES(LivesDialogContext, OutOfLives, ButtonPress)

// Refills the player's lives for coins, on the main menu.
class OutOfLivesDialogController : public RefillLivesDialog
{
public:
    void OpenDialog() override;
    void TryOpenDialogOnButtonPress(); // only while lives are missing
    void CloseDialog() override;
    void HideDialog() override; // back to the level's dialog
    void ContextDependantCloseDialog();

    virtual void RefillLives();
    virtual void OnPress_OpenShopDialog();

private:
    Ref<Text> _refillLivesTitle;
    Ref<Text> _outOfLivesTitle;
    Ref<CoinsHUDView> _coinsHUDView;
    Action<> _openShopCallback;
    LivesDialogContext _context = LivesDialogContext::OutOfLives;

    void Open(LivesDialogContext context);
    void GoOn() override;
    void ShowCoins() override;

    FIELDS_OF(RefillLivesDialog, _refillLivesTitle, _outOfLivesTitle, _coinsHUDView, _openShopCallback)
    WATCH(_context)
    OPERATIONS_OF(BasePopupDialogController, TryOpenDialogOnButtonPress, ContextDependantCloseDialog, RefillLives,
                  OnPress_OpenShopDialog)
};
}
