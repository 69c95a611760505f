/*
 * Offers the pass in a dialog that goes from PRE_PURCHASE to POST_PURCHASE once and not back. A
 * caller uses Create, checks the result, then calls SetUpDialog and OpenDialog, setting the close
 * callbacks if it needs them. The purchase is noticed by the button's callback or by Update, which
 * watches the organizer; both end in OnPurchaseComplete. The state at closing decides which
 * callback runs.
 */
#include "PremiumPassUnlockDialog.h"

#include "SeasonPassEventOrganizer.h"

#include "engine/core/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ads/PravixAdsBase.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/shop/IAPShopItem.h"
#include "game/events/manager/EventManager.h"

REGISTER_COMPONENT(Common::PremiumPassUnlockDialog)

namespace Common
{
PremiumPassUnlockDialog* PremiumPassUnlockDialog::Create(const SeasonPassEventOrganizer& organizer)
{
    const std::string& key = organizer.SeasonPassEventData().PremiumPassUnlockDialogKey();
    const auto* dialogs = EventManager::Instance ? EventManager::Instance->EventDialogDictionary() : nullptr;
    const Template* prefab = dialogs ? dialogs->GetDialog(key) : nullptr;
    // A second dialog would take over Instance in OnCreated, so none is made while one exists.
    // Callers must be ready for null.
    if (Instance || !prefab)
    {
        Log::Error("The pass of {} can't be offered: {}", organizer.EventID(),
                   Instance ? "it is already" : "no dialog is called " + key);
        return nullptr;
    }
    return Object::Create(*prefab).Get<PremiumPassUnlockDialog>();
}

void PremiumPassUnlockDialog::OnCreated()
{
    NestedEventDialog::OnCreated();
    Instance = this;
}

void PremiumPassUnlockDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon,
                                          const std::string& analyticsItemType, const std::string& analyticsItemName,
                                          const std::string& analyticsSource, const std::string& analyticsSubsource,
                                          bool showExtraMovesRibbon)
{
    NestedEventDialog::SetUpDialog(eventID, originIcon);
    // Null if the event has no organizer of this kind. UpdateView then hides the buy button, and
    // no pass can be unlocked from here.
    _organizer = dynamic_cast<SeasonPassEventOrganizer*>(GetOrganizer());
    Show(_extraMovesParent, showExtraMovesRibbon);
    Write(_upsellText, Texts::Get("season", PravixAdsBase::InterstitialsAreEnabled() ? "PassWithoutAds" : "PassOffer"));
    if (_organizer)
    {
        _organizer->PassPurchasedWithExtraMoves = showExtraMovesRibbon;
        _buyButton->ProductID = _organizer->SeasonPassEventData().VipPassProductID();
        _buyButton->UpdateText();
    }
    _buyButton->SetIAPAnalytics(analyticsItemType, analyticsItemName, analyticsSource, analyticsSubsource);
    Action<> bought;
    bought.Add(this, &PremiumPassUnlockDialog::OnPurchaseComplete);
    _buyButton->SetPurchaseSuccessCallback(bought);
    UpdateView();
}

void PremiumPassUnlockDialog::Update()
{
    NestedEventDialog::Update();
    if (!IsDialogShowing())
        return;
    if (_organizer && _organizer->IsVipActive())
        OnPurchaseComplete(); // also when it was asked for in an earlier dialog
    UpdateView();
}

void PremiumPassUnlockDialog::UpdateView()
{
    const bool isBought = _dialogState == State::POST_PURCHASE;
    const bool isExpired = _organizer && _organizer->IsExpired();
    Show(_prePurchaseParent, !isBought);
    Show(_postPurchaseParent, isBought);
    // Without an organizer isExpired is false, so both the button and the words about expiry are
    // hidden.
    Show(_buyButton, !isBought && _organizer && !isExpired);
    Show(_expiredBlurbParent, !isBought && isExpired);
    // The index is -1 as long as no step is completed, so step 0 is already enough to show these.
    for (Object* words : _earnedGiftsWords)
        Show(words, _organizer && _organizer->GetLastCompletedEventStepIndex() >= 0);
}

void PremiumPassUnlockDialog::OnPurchaseComplete()
{
    // Sets the state and tests the old one together. The button and Update can both report the
    // same purchase, and Update does so each frame while the pass is active, yet OnVIPUnlock must
    // run once per dialog.
    if (std::exchange(_dialogState, State::POST_PURCHASE) == State::POST_PURCHASE)
        return;
    DisableCloseButtons(); // a button of its own leads on
    UpdateView();
    if (_organizer)
        _organizer->OnVIPUnlock();
}

void PremiumPassUnlockDialog::CloseDialog()
{
    const bool isBought = _dialogState == State::POST_PURCHASE;
    // The callback is copied before the base class closes the dialog. Nothing of the dialog is
    // read afterwards, so it may be gone by then, and the callback is free to open another.
    const Action<> callback = isBought ? OnCloseActivatePremiumCallback : OnCloseDefaultCallback;
    NestedEventDialog::CloseDialog();
    callback();
}
}
