#include "ZQTInstantiatedPopupDialogController.h"

REGISTER_COMPONENT(ZQTInstantiatedPopupDialogController)

void ZQTInstantiatedPopupDialogController::OnCreated()
{
    if (Instance && !Instance->GetObject().IsDestroyed())
        GetObject().Destroy();
    else
        Instance = this;
}

void ZQTInstantiatedPopupDialogController::InstantiateAreaCompleteRewardDialog()
{
    Obtain(_areaCompleteRewardDialogInstance, _areaCompleteRewardDialogPrefab).OpenDialog();
}

void ZQTInstantiatedPopupDialogController::InstantiateJamSessionDialog()
{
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
