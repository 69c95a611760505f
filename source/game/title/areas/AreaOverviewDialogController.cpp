/*
 * Puts the map into a popup: the map is set up before the popup opens, and a close request first
 * closes an area's panel if one is showing. Hiding also releases the pictures, so each opening
 * sets the map up anew.
 */
#include "AreaOverviewDialogController.h"

#include "AreaOverview.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"

REGISTER_COMPONENT(AreaOverviewDialogController)

void AreaOverviewDialogController::OnCreated()
{
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    BasePopupDialogController::OnCreated();
}

void AreaOverviewDialogController::OpenDialog()
{
    _overview->SetUpAreaOverviewScrollRect();
    BasePopupDialogController::OpenDialog();
}

void AreaOverviewDialogController::CloseDialog()
{
    // With an area's panel open, the request ends here and the dialog itself stays until the next
    // one.
    if (_overview->IsShowingAreaInfoPanel())
        return _overview->CloseAreaInfoPanel();
    BasePopupDialogController::CloseDialog();
}

void AreaOverviewDialogController::HideDialog()
{
    BasePopupDialogController::HideDialog();
    _overview->CloseAreaInfoPanel();
    _overview->Release();
}
