#pragma once

#include "game/events/dialogs/NestedEventDialog.h"

class Text;

namespace Common
{
class IAPShopItem;
class SeasonPassEventOrganizer;

// What the pass of the season brings, and its price; afterwards, that it is owned. It opens over the season's dialog, or
// over a shop in any scene.
class PremiumPassUnlockDialog : public NestedEventDialog
{
public:
    static inline Ref<PremiumPassUnlockDialog> Instance; // the one that is open
    Action<> OnCloseActivatePremiumCallback;             // it was bought
    Action<> OnCloseDefaultCallback;                     // or not

    // None when the season has no such dialog.
    static PremiumPassUnlockDialog* Create(const SeasonPassEventOrganizer& organizer);
    using NestedEventDialog::SetUpDialog;
    void SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon, const std::string& analyticsItemType,
                     const std::string& analyticsItemName, const std::string& analyticsSource,
                     const std::string& analyticsSubsource, bool showExtraMovesRibbon);

    void CloseDialog() override;
    void HideDialog() override { CloseDialog(); }

    void OnCreated() override;
    void Update() override;

private:
    enum class State
    {
        PRE_PURCHASE,
        POST_PURCHASE
    };

    Ref<IAPShopItem> _buyButton;
    Ref<Object> _expiredBlurbParent;
    Ref<Object> _extraMovesParent;
    Ref<Object> _prePurchaseParent;
    Ref<Object> _postPurchaseParent;
    Ref<Text> _upsellText;
    std::vector<Ref<Object>> _earnedGiftsWords; // shown once a step is done

    Ref<SeasonPassEventOrganizer> _organizer;
    State _dialogState = State::PRE_PURCHASE;

    void UpdateView();
    void OnPurchaseComplete();

    FIELDS_OF(NestedEventDialog, _buyButton, _expiredBlurbParent, _extraMovesParent, _prePurchaseParent,
              _postPurchaseParent, _upsellText, _earnedGiftsWords)
};
}
