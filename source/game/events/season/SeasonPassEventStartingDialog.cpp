#include "SeasonPassEventStartingDialog.h"

#include "SeasonPassEventOrganizer.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/BaseEventIcon.h"
#include "game/events/EventDialogFactory.h"
#include "game/tutorial/TutorialHook.h"

REGISTER_COMPONENT(Common::SeasonPassEventStartingDialog)

namespace Common
{
void SeasonPassEventStartingDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    if (const BaseEventOrganizer* organizer = GetOrganizer())
        Write(_titleText, organizer->BaseEventData().EventTitleText().Get());
}

void SeasonPassEventStartingDialog::OnStartButtonPress()
{
    auto* organizer = dynamic_cast<SeasonPassEventOrganizer*>(GetOrganizer());
    const Ref<BaseEventIcon> icon = organizer ? organizer->Icon() : nullptr;
    CloseDialog();
    if (!organizer)
        return;
    SeasonPassEventSaveData& progress = organizer->SeasonPassProgress();
    progress.ShowStartingDialog = false;
    organizer->SeasonPassEventInstance().Save();
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendEventSeasonPassStart(organizer->SeasonPassEventData().AnalyticsID());
    Action<> ended;
    ended.Add(organizer, &SeasonPassEventOrganizer::OnTutorialEnd);
    if (_tutorialHook && !_tutorialToPlay.empty() && progress.LastCompletedStepIndex < 0)
        _tutorialHook->StartTutorial(_tutorialToPlay, {}, ended, {}, true);
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(organizer->BaseEventData().EventDialogKey(), _eventID, icon,
                                                        false);
}
}
