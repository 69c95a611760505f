#pragma once

#include "game/common/ui/pages/BasePageController.h"

// The page of the partner's loyalty programme. It opens over the menu, from the home page.
class BrevantaPageController : public Common::BasePageController
{
public:
    void OnPageSwitch() override;
    void RunTutorial();

private:
    Ref<Object> RedButton; // marks the way here while there is something new

    FIELDS_OF(BasePageController, RedButton)
    OPERATIONS(OnPageSwitch)
};
