/*
 * Sets the map up on creation and again on each call from outside, and passes a close request to
 * the map's panel; a second instance destroys itself before any of that.
 */
#include "AreaOverviewPageController.h"

#include "AreaOverview.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"

REGISTER_COMPONENT(AreaOverviewPageController)

void AreaOverviewPageController::OnCreated()
{
    if (Instance)
        return GetObject().Destroy();
    Instance = this;
    BasePageController::OnCreated();
    SetUpAreaOverviewScrollRect();
}

void AreaOverviewPageController::SetUpAreaOverviewScrollRect()
{
    _overview->SetUpAreaOverviewScrollRect();
}

void AreaOverviewPageController::CloseDialog()
{
    _overview->CloseAreaInfoPanel();
}
