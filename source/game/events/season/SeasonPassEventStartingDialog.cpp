/*
 * Fills the welcome dialog of a season and leads from it into the season's main dialog.
 * SetUpDialog writes the title and picks the layout for the characters. The start button then
 * closes this dialog, reports the start, may begin a tutorial with the season's own teacher and
 * opens the next dialog. Both paths do their work only when the event's organizer is a
 * SeasonPassEventOrganizer.
 */
#include "SeasonPassEventStartingDialog.h"

#include "SeasonPassEventOrganizer.h"
#include "SeasonPassSkinners.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/tutorial/TutorialHook.h"

REGISTER_COMPONENT(Common::SeasonPassEventStartingDialog)

namespace Common
{
void SeasonPassEventStartingDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    const auto* organizer = dynamic_cast<SeasonPassEventOrganizer*>(GetOrganizer());
    if (!organizer)
        return;
    Write(_titleText, organizer->BaseEventData().EventTitleText().Get());
    const IdleSkinLocation middle = organizer->SeasonPassEventData().GetMiddleCharacterLocation();
    // BEHIND shows the behind and two-character layouts together, CENTER the three-character
    // layout alone, and any other value the two-character layout alone.
    Show(_behindCharacterLayoutParent, middle == IdleSkinLocation::STARTING_DIALOG_BEHIND);
    Show(_twoCharacterLayoutParent, middle != IdleSkinLocation::STARTING_DIALOG_CENTER);
    Show(_threeCharacterLayoutParent, middle == IdleSkinLocation::STARTING_DIALOG_CENTER);
}

TutorialKit::TutorialDynamicConfig
SeasonPassEventStartingDialog::GetTeacher(const SeasonPassEventScriptableObject& season) const
{
    const auto* pictures = SeasonPassSkinnableSpritesDictionary::Get();
    const std::string& key = season.TutorialCharacterSpriteKey();
    TutorialKit::TutorialDynamicConfig teacher;
    // GetTutorialCharacterSprite has a default of its own, so the key is checked first to let
    // _heroGraphic stand in instead.
    teacher.SetConfigurableGraphics(
        {{HERO_CHARACTER_TUTORIAL_CONFIG_GRAPHIC, pictures && pictures->HasTutorialCharacterSprite(key)
                                                      ? pictures->GetTutorialCharacterSprite(key)
                                                      : _heroGraphic}});
    return teacher;
}

void SeasonPassEventStartingDialog::OnStartButtonPress()
{
    auto* organizer = dynamic_cast<SeasonPassEventOrganizer*>(GetOrganizer());
    // Fetched before closing, for the next dialog to receive. Members are still read after
    // CloseDialog, so closing must not destroy this object at once.
    const Ref<BaseEventIcon> icon = organizer ? organizer->Icon() : nullptr;
    CloseDialog();
    if (!organizer)
        return;
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEventSeasonPassStart(organizer->SeasonPassEventData().AnalyticsID());
    if (_tutorialHook && !_tutorialToPlay.empty() && organizer->SeasonPassProgress().LastCompletedStepIndex < 0)
        _tutorialHook->StartTutorial(_tutorialToPlay, {}, {}, {}, true, GetTeacher(organizer->SeasonPassEventData()));
    // Asked after StartTutorial, so that a tutorial begun just above counts as running.
    if (!SeasonPassEventOrganizer::IsTutorialRunning()) // or else with its end
        organizer->OnIntroduced();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(organizer->BaseEventData().EventDialogKey(), _eventID, icon,
                                                        false);
}
}
