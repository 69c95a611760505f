#include "BaseInstantiatedPopupDialogController.h"

namespace Common
{
void BaseInstantiatedPopupDialogController::InstantiateEndOfContentDialog()
{
    Obtain(_endOfContentDialogInstance, _endOfContentDialogPrefab).OpenDialog();
}
}
