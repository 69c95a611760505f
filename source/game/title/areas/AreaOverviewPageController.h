#pragma once

#include "game/common/ui/pages/BasePageController.h"

class AreaOverview;

// The map as one of the main menu's pages, for a menu that has room for it.
class AreaOverviewPageController : public Common::BasePageController
{
public:
    static inline Ref<AreaOverviewPageController> Instance;

    void SetUpAreaOverviewScrollRect();
    void CloseDialog(); // an area's story

    void OnCreated() override;

private:
    Ref<AreaOverview> _overview;

    FIELDS_OF(Common::BasePageController, _overview)
    OPERATIONS(CloseDialog)
};
