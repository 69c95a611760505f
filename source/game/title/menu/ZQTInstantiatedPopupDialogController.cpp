/*
 * Opens the menu's dialogs on demand: each Instantiate method here hands Obtain a kept instance
 * and its prefab, then opens what it gets back. RunWhenOnline puts a connection check before an
 * action and shares _isLookingForServer with ShowConnecting and StopLookingForServer, so that the
 * connecting dialog appears only when the search is slow.
 */
#include "ZQTInstantiatedPopupDialogController.h"

#include "game/common/cloud/CloudServiceHandler.h"
#include "game/title/account/SignInWithAppleStatusDialogsController.h"
#include "game/title/account/SignInWithFacebookDialogsController.h"
#include "game/title/account/ZQTAccountDeletionDialogController.h"

REGISTER_COMPONENT(ZQTInstantiatedPopupDialogController)

void ZQTInstantiatedPopupDialogController::OnCreated()
{
    // Only a living predecessor makes this copy go. When the earlier object has been destroyed,
    // this one takes its place.
    if (Instance && !Instance->GetObject().IsDestroyed())
        GetObject().Destroy();
    else
        Instance = this;
}

void ZQTInstantiatedPopupDialogController::InstantiateAreaCompleteRewardDialog()
{
    Obtain(_areaCompleteRewardDialogInstance, _areaCompleteRewardDialogPrefab).OpenDialog();
}

void ZQTInstantiatedPopupDialogController::CelebrateEndOfContent(const Action<>& next)
{
    InstantiateEndOfContentDialog();
    // The dialog must exist before its callback can be set, hence the order. Assigning instead of
    // adding drops the callback of an earlier celebration.
    _endOfContentDialogInstance->OnHideDialog = next;
}

void ZQTInstantiatedPopupDialogController::InstantiateJamSessionDialog()
{
    // Must be asked before Obtain, which fills the instance. The handler is added only to a new
    // dialog; otherwise each further visit would add another one to the same dialog.
    const bool isNew = !_jamSessionDialogInstance;
    Common::BasePopupDialogController& dialog = Obtain(_jamSessionDialogInstance, _jamSessionDialogPrefab);
    if (isNew && _stageSelectDialogController)
        dialog.OnOpenDialog.Add(_stageSelectDialogController.Get(), &Common::BasePopupDialogController::OpenDialog);
    dialog.OpenDialog();
}

void ZQTInstantiatedPopupDialogController::InstantiateInternetConnectionLostDialog(Component* source)
{
    Obtain(_internetConnectionLostDialogInstance, _internetConnectionLostDialogPrefab).OpenDialog(source);
}

// The player's account

void ZQTInstantiatedPopupDialogController::InstantiateSaveProgressDialog()
{
    Obtain(_saveProgressDialogInstance, _saveProgressDialogPrefab).OpenDialog();
}

void ZQTInstantiatedPopupDialogController::InstantiateSignInWithFacebookDialog(
    SignInWithStatusDialogsController::LoginStatus status)
{
    Obtain(_signInWithFacebookInstance, _signInWithFacebookPrefab).OpenDialog(status);
}

void ZQTInstantiatedPopupDialogController::InstantiateSignInWithAppleStatusDialog(
    SignInWithStatusDialogsController::LoginStatus status)
{
    Obtain(_signInWithAppleInstance, _signInWithApplePrefab).OpenDialog(status);
}

void ZQTInstantiatedPopupDialogController::InstantiateChangeNameDialog(
    Common::ChangeNameDialogController::ChangeNameAction changeNameAction, const std::string& currentUsername)
{
    Obtain(_changeNameDialogInstance, _changeNameDialogPrefab)
        .OnOpen(Common::ChangeNameDialogController::ChangeNameDialogContext::CHANGE_NAME, std::move(changeNameAction),
                currentUsername, false);
}

void ZQTInstantiatedPopupDialogController::InstantiateAccountDeletionDialog(std::function<void()> onDeleteAction)
{
    Obtain(_accountDeletionDialogInstance, _accountDeletionDialogPrefab).OnOpen(std::move(onDeleteAction));
}

Task<> ZQTInstantiatedPopupDialogController::RunWhenOnline(Ref<Component> source, std::function<void()> action)
{
    Common::CloudServiceHandler* const cloud = Common::CloudServiceHandler::Instance;
    // Without a cloud service there is nothing to check, so the action runs at once.
    if (!cloud)
    {
        action();
        co_return;
    }
    // Sets the flag and looks at its old value in one step. A second call during a search ends
    // here, and its action is dropped, not kept for later.
    if (std::exchange(_isLookingForServer, true))
        co_return;
    // Runs beside the check below and isn't waited for, so it doesn't delay the answer.
    StartRoutine(ShowConnecting());
    const std::function<void()> isOffline = [this, source]
    {
        // The search ends first, so the connecting dialog is told to close before the message
        // about the lost connection opens.
        StopLookingForServer();
        InstantiateInternetConnectionLostDialog(source);
    };
    const std::function<void()> isOnline = [this, action]
    {
        // Likewise, the connecting dialog is told to close before the action can open anything of
        // its own.
        StopLookingForServer();
        action();
    };
    co_await cloud->RunConnectionCheckAsync(false, source, isOffline, isOnline, {}, true);
    StopLookingForServer(); // nobody is told when the source has gone
}

void ZQTInstantiatedPopupDialogController::StopLookingForServer()
{
    // Lowering the flag also stops a ShowConnecting that is still waiting from opening its dialog.
    // The instance is empty as long as no search has been slow enough to need one.
    _isLookingForServer = false;
    if (_connectingDialogInstance)
        _connectingDialogInstance->CloseDialog();
}

Routine ZQTInstantiatedPopupDialogController::ShowConnecting()
{
    constexpr double Patience = 0.4; // seconds
    co_await RealSeconds{Patience};
    // Asked again after the wait: a search that ends after 0.3 seconds shows no dialog, while one
    // of 2 seconds shows it from 0.4 on.
    if (_isLookingForServer)
        Obtain(_connectingDialogInstance, _connectingDialogPrefab).OpenDialog();
}
