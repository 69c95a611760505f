#pragma once

#include "game/common/ui/dialogs/BaseInstantiatedPopupDialogController.h"
#include "game/common/ui/dialogs/InternetConnectionLostDialogController.h"

// The dialogs of this title's main menu that are made on demand.
class ZQTInstantiatedPopupDialogController : public Common::BaseInstantiatedPopupDialogController
{
public:
    static inline Ref<ZQTInstantiatedPopupDialogController> Instance;

    void InstantiateAreaCompleteRewardDialog();
    void InstantiateJamSessionDialog(); // its play button leads on to the level dialog

    void InstantiateInternetConnectionLostDialog(Component* source); // whose action needs the server

    void OnCreated() override;

private:
    Ref<Common::BasePopupDialogController> _stageSelectDialogController;
    Asset<Template> _areaCompleteRewardDialogPrefab;
    Ref<Common::BasePopupDialogController> _areaCompleteRewardDialogInstance;
    Asset<Template> _jamSessionDialogPrefab;
    Ref<Common::BasePopupDialogController> _jamSessionDialogInstance;
    Asset<Template> _internetConnectionLostDialogPrefab;
    Ref<Common::InternetConnectionLostDialogController> _internetConnectionLostDialogInstance;

    FIELDS_OF(Common::BaseInstantiatedPopupDialogController, _stageSelectDialogController,
              _areaCompleteRewardDialogPrefab, _jamSessionDialogPrefab, _internetConnectionLostDialogPrefab)
    OPERATIONS_OF(Common::BaseInstantiatedPopupDialogController, InstantiateAreaCompleteRewardDialog,
                  InstantiateJamSessionDialog)
};
