#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class Animator;
class Text;

// What the player sees while the store works on a purchase. IAPDialogsController opens them.
namespace Common
{
class IAPConnectingDialogController : public BasePopupDialogController
{
public:
    void OpenDialog() override;
    void CloseDialog() override;
    void OnCreated() override;

private:
    Ref<Animator> _spinnerAnimator;

    FIELDS_OF(BasePopupDialogController, _spinnerAnimator)
};

class IAPNoInternetDialogController : public BasePopupDialogController
{
};

// One dialog for both: each has its title and content.
class IAPCancelledFailedDialogController : public BasePopupDialogController
{
public:
    void ShowPurchaseCancelledDialog();
    void ShowPurchaseFailedDialog();
    void OnCreated() override;

private:
    Ref<Text> _purchaseCancelledTitle;
    Ref<Text> _purchaseFailedTitle;
    Ref<Object> _purchaseCancelledContent;
    Ref<Object> _purchaseFailedContent;

    void ShowForm(bool cancelled, bool failed);

    FIELDS_OF(BasePopupDialogController, _purchaseCancelledTitle, _purchaseFailedTitle, _purchaseCancelledContent,
              _purchaseFailedContent)
};

class IAPNotAllowedDialogController : public BasePopupDialogController
{
};

// Somebody still has to agree: to the player's own order, or first to another player's of the same.
class IAPDeferredPaymentController : public BasePopupDialogController
{
public:
    void ShowOwn() { Open(true); }
    void ShowAnothers() { Open(false); }

private:
    Ref<Text> _ownTitle;
    Ref<Text> _anothersTitle;
    Ref<Text> _ownWords;
    Ref<Text> _anothersWords;

    void Open(bool isOwn);

    FIELDS_OF(BasePopupDialogController, _ownTitle, _anothersTitle, _ownWords, _anothersWords)
};

// Closing it on the main menu sends what was bought to its counters.
class IAPPurchaseCompleteDialogController : public BasePopupDialogController
{
public:
    void CloseDialog() override;
};
}
