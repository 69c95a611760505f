#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class AreaOverview;

// The map as a dialog, for the map button of the home page.
class AreaOverviewDialogController : public Common::BasePopupDialogController
{
public:
    static inline Ref<AreaOverviewDialogController> Instance;

    void OpenDialog() override;
    void CloseDialog() override; // an area's story first
    void HideDialog() override;

    void OnCreated() override;

private:
    Ref<AreaOverview> _overview;

    FIELDS_OF(Common::BasePopupDialogController, _overview)
};
