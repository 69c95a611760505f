/*
 * Reports a step to the loading screen by its number in BootStep, and does nothing when there is
 * no such screen.
 */
#include "BootSteps.h"

#include "game/common/scenes/LoadingScreenUI.h"

void BootSteps::Start(BootStep step)
{
    if (Common::LoadingScreenUI* screen = Common::LoadingScreenUI::Instance())
        screen->StartLoadingStep(static_cast<int>(step));
}
