/*
 * Opens two dialogs from their templates, each through Obtain, so that a second call finds the
 * instance of the first if it still lives.
 */
#include "BaseInstantiatedPopupDialogController.h"

#include "PowerupUnlockedPopup.h"

namespace Common
{
void BaseInstantiatedPopupDialogController::InstantiateEndOfContentDialog()
{
    Obtain(_endOfContentDialogInstance, _endOfContentDialogPrefab).OpenDialog();
}

void BaseInstantiatedPopupDialogController::InstantiatePowerupUnlockedPopup(const BoosterOrPowerupInfo& powerupInfo)
{
    Obtain(_powerupUnlockedPopupInstance, _powerupUnlockedPopupPrefab).OnOpen(&powerupInfo);
}
}
