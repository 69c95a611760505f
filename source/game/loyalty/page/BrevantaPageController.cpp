/*
 * Reacts to the opening of the loyalty page: it hides the red marker, offers the tutorial on a
 * first visit, records the visit, asks LMX to keep the member signed in and has the account panels
 * updated.
 */
#include "BrevantaPageController.h"

#include "BrevantaNotificationButton.h"
#include "BrevantaUiController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/ui/Parts.h"
#include "game/loyalty/client/LMX.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(BrevantaPageController)

void BrevantaPageController::OnPageSwitch()
{
    Common::Show(RedButton, false);
    // Must be asked before HideButton records the visit; the other way round, the page would
    // always count as seen and the tutorial would not start.
    if (!BrevantaNotificationButton::HasPageBeenSeen())
        RunTutorial();
    BrevantaNotificationButton::HideButton();
    ZQ_Lumiscape::LMX::StayLoggedIn();
    BrevantaUiController::UpdateAccountInformation();
}

void BrevantaPageController::RunTutorial()
{
    using namespace Common::TutorialKit;
    using StatDescriptions::BREVANTA_TUTORIAL_NAME;
    TutorialManager* const tutorials = TutorialManager::Instance;
    if (tutorials && tutorials->HasRunnableTutorialWithName(BREVANTA_TUTORIAL_NAME, TutorialStartType::HOOK, "", true))
        tutorials->Load(BREVANTA_TUTORIAL_NAME, true);
}
