/*
 * Declares the keeper of the menu dialogs that are made when first needed. Each dialog here is a
 * pair, a prefab that comes with the scene's data and a reference to the dialog made from it,
 * which is kept for the next time. Actions that need the server go through RunWhenOnline, which
 * lets one search run at a time.
 */
#pragma once

#include "game/common/ui/dialogs/BaseInstantiatedPopupDialogController.h"
#include "game/account/dialogs/ChangeNameDialogController.h"
#include "game/common/ui/dialogs/InternetConnectionLostDialogController.h"
#include "game/title/account/SignInWithStatusDialogsController.h"

// The source file includes the full definitions, which it needs to open these dialogs.
class SignInWithAppleStatusDialogsController;
class SignInWithFacebookDialogsController;
class ZQTAccountDeletionDialogController;

// The dialogs of this title's main menu that are made on demand.
class ZQTInstantiatedPopupDialogController : public Common::BaseInstantiatedPopupDialogController
{
public:
    static inline Ref<ZQTInstantiatedPopupDialogController> Instance;

    void InstantiateAreaCompleteRewardDialog();
    // The callback is hung on the dialog's OnHideDialog, so it belongs to the end of the
    // celebration, not its start. The dialog itself is kept by the base class.
    void CelebrateEndOfContent(const Action<>& next);
    void InstantiateJamSessionDialog(); // its play button leads on to the level dialog

    // The player's account.
    void InstantiateSaveProgressDialog();
    void InstantiateSignInWithFacebookDialog(SignInWithStatusDialogsController::LoginStatus status);
    void InstantiateSignInWithAppleStatusDialog(SignInWithStatusDialogsController::LoginStatus status);
    void InstantiateChangeNameDialog(Common::ChangeNameDialogController::ChangeNameAction changeNameAction,
                                     const std::string& currentUsername);
    void InstantiateAccountDeletionDialog(std::function<void()> onDeleteAction);
    void InstantiateInternetConnectionLostDialog(Component* source); // whose action needs the server

    // Looks for the server first, and says so when that takes long or there is none. One action at a time.
    Task<> RunWhenOnline(Ref<Component> source, std::function<void()> action);

    void OnCreated() override;

private:
    // Optional: without it the jam session dialog still opens, but gets no handler that leads on
    // to the level dialog. The base type is enough, as only OpenDialog is called.
    Ref<Common::BasePopupDialogController> _stageSelectDialogController;
    Asset<Template> _areaCompleteRewardDialogPrefab;
    // Empty until the dialog is first asked for. Dialogs opened without arguments are held by the
    // base type, as here; those that take a source, a status or a callback are held by their own
    // type.
    Ref<Common::BasePopupDialogController> _areaCompleteRewardDialogInstance;
    Asset<Template> _jamSessionDialogPrefab;
    Ref<Common::BasePopupDialogController> _jamSessionDialogInstance;
    Asset<Template> _internetConnectionLostDialogPrefab;
    Ref<Common::InternetConnectionLostDialogController> _internetConnectionLostDialogInstance;
    Asset<Template> _connectingDialogPrefab;
    Ref<Common::BasePopupDialogController> _connectingDialogInstance;
    Asset<Template> _saveProgressDialogPrefab;
    Ref<Common::BasePopupDialogController> _saveProgressDialogInstance;
    Asset<Template> _signInWithFacebookPrefab;
    Ref<SignInWithFacebookDialogsController> _signInWithFacebookInstance;
    Asset<Template> _signInWithApplePrefab;
    Ref<SignInWithAppleStatusDialogsController> _signInWithAppleInstance;
    Asset<Template> _changeNameDialogPrefab;
    Ref<Common::ChangeNameDialogController> _changeNameDialogInstance;
    Asset<Template> _accountDeletionDialogPrefab;
    Ref<ZQTAccountDeletionDialogController> _accountDeletionDialogInstance;
    // True from the moment RunWhenOnline starts a check until StopLookingForServer. It turns away
    // a second action and also tells ShowConnecting whether its dialog is still wanted.
    bool _isLookingForServer = false;

    Routine ShowConnecting();
    // Shared by all ends of a search: server found, no server, and a source that has gone.
    void StopLookingForServer();

    // Lists the prefabs but not the instances or the flag, which arise only while running. A new
    // dialog needs its prefab added here as well.
    FIELDS_OF(Common::BaseInstantiatedPopupDialogController, _stageSelectDialogController,
              _areaCompleteRewardDialogPrefab, _jamSessionDialogPrefab, _internetConnectionLostDialogPrefab,
              _connectingDialogPrefab, _saveProgressDialogPrefab, _signInWithFacebookPrefab, _signInWithApplePrefab,
              _changeNameDialogPrefab, _accountDeletionDialogPrefab)
    OPERATIONS_OF(Common::BaseInstantiatedPopupDialogController, InstantiateAreaCompleteRewardDialog,
                  InstantiateJamSessionDialog)
};
