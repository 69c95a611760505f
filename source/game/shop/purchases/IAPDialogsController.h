#pragma once

#include "engine/world/Component.h"
#include "game/common/scenes/SceneName.h"

namespace Common
{
class BasePopupDialogController;
class IAPCancelledFailedDialogController;
class IAPConnectingDialogController;
class IAPDeferredPaymentController;
class IAPNoInternetDialogController;
class IAPNotAllowedDialogController;
class IAPPurchaseCompleteDialogController;

// Tells the player what the store is doing. Pages are queued and shown in order by the popup manager, ahead of all other
// popups, in the menu and in levels.
class IAPDialogsController : public Component
{
public:
    enum class IAPPageType
    {
        Connecting,
        NoInternet,
        NotInitialized,
        Cancelled,
        Failed,
        NotAllowed,
        Deferred,
        AwaitedByAnother, // player, whose order of the same product must be approved first
        Success
    };
    static inline Ref<IAPDialogsController> Instance;

    Action<std::string> UpdateStoreHUD; // with the product that was just handed out

    void QueueDialog(IAPPageType pageType);
    bool ShowDialog(IAPPageType pageType); // false on a scene that has no room for it
    void CloseAllDialogs();

    bool CanDialogOverlap(IAPPageType pageType) const { return pageType != IAPPageType::Success; }
    bool AttemptingToShowDialog() const { return _attemptingToShowDialog; }
    bool IsOnValidDialogTargetScene() const;
    bool IsShowingIAPDialog() const;
    bool IsShowingReplaceableDialog() const;
    Action<>& OnPurchaseCompleteDialogClosed();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::vector<SceneName> _validDialogTargetScenes;
    Ref<IAPConnectingDialogController> _iAPConnectingDialogController;
    Ref<IAPNoInternetDialogController> _iAPNoInternetDialogController;
    Ref<IAPCancelledFailedDialogController> _iAPCancelledFailedDialogController;
    Ref<IAPNotAllowedDialogController> _iAPNotAllowedDialogController;
    Ref<IAPDeferredPaymentController> _iAPDeferredPaymentController;
    Ref<IAPPurchaseCompleteDialogController> _iAPPurchaseCompleteDialogController;
    bool _attemptingToShowDialog = false;

    std::vector<BasePopupDialogController*> GetDialogs() const;
    void ReplaceDialogs(IAPPageType pageType);

    FIELDS(_validDialogTargetScenes, _iAPConnectingDialogController, _iAPNoInternetDialogController,
           _iAPCancelledFailedDialogController, _iAPNotAllowedDialogController, _iAPDeferredPaymentController,
           _iAPPurchaseCompleteDialogController)
    WATCH(_attemptingToShowDialog)
};
NAMES(IAPDialogsController::IAPPageType, Connecting, NoInternet, NotInitialized, Cancelled, Failed, NotAllowed,
      Deferred, AwaitedByAnother, Success)
}
