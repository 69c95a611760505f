/*
 * Decides whether quitting a level would cost an event something, and shows what. DoDisplay asks
 * the running collection events that share a goal with the last game mode and keeps the first that
 * WouldLose accepts; Show and WriteLoss then read that organizer and its progress. Show may
 * therefore run only after DoDisplay has answered true.
 */
#include "EventQuitInfoPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/utilities/Utilities.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/GoalIcons.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

// Just the two concrete panels are registered, as their shared base leaves WouldLose open and
// can't be created.
REGISTER_COMPONENT(Common::EventProgressQuitInfoPanel)
REGISTER_COMPONENT(Common::EventRewardQuitInfoPanel)

namespace Common
{
bool EventQuitInfoPanel::DoDisplay()
{
    const EventManager* events = EventManager::Instance;
    if (!events || !ProgressionHandler::Exists() || !InGameStats::Instance)
        return false;
    const std::string mode = ProgressionHandler::Instance()->GetLastGameMode();
    const std::vector<std::string> goals = EventManager::GetGameModeEventGoals(mode);
    if (goals.empty())
        return false;
    for (CollectionEventOrganizer* organizer : events->GetRunningCollectionEventOrganizers(goals))
    {
        // A goal with nothing counted reads as 0, which both panels turn down.
        const int progress = InGameStats::Instance->StatsCache.Get(organizer->CollectionEventData().EventGoal(), 0);
        if (!organizer->CanUpdateGameEventProgress(mode) || !WouldLose(*organizer, progress))
            continue;
        _organizer = organizer;
        _currentProgress = progress;
        return true;
    }
    return false;
}

void EventQuitInfoPanel::Show()
{
    QuitInfoPanel::Show();
    if (const EventGoalIconParameter* goal = FindGoalIcon(*_organizer))
        _currentCollectionGoalImage->Sprite = goal->GoalIcon;
}

void EventQuitInfoPanel::WriteLoss(const std::string& entry, int count)
{
    // Without a goal icon the number still stands, but with no name after it.
    const EventGoalIconParameter* goal = FindGoalIcon(*_organizer);
    Write(_eventStepProgressBlurb,
          Texts::Get("events", entry, {{"0", Texts::Number(count) + " " + (goal ? goal->GetGoalName(count) : "")}}));
}

// What was collected.

bool EventProgressQuitInfoPanel::WouldLose(const CollectionEventOrganizer&, int progress) const
{
    return progress > 0;
}

void EventProgressQuitInfoPanel::Show()
{
    EventQuitInfoPanel::Show();
    Write(_eventStepProgressAmountText, _currentProgress);
    WriteLoss(_eventProgressLossString, _currentProgress);
}

// A reward.

bool EventRewardQuitInfoPanel::WouldLose(const CollectionEventOrganizer& organizer, int progress) const
{
    return progress > 0 && !organizer.IsInLeaderboardMode() && organizer.WillProgressCompleteStep(progress);
}

void EventRewardQuitInfoPanel::Show()
{
    EventQuitInfoPanel::Show();
    const auto& step =
        _organizer->CollectionEventData().CollectionEventSteps().at(_organizer->GetCurrentEventStepIndex());
    const std::string goal = Texts::Number(step.StepGoal());
    // The step is shown as filled, so a goal of 20 reads 20/20 whatever was collected so far.
    Write(_eventStepProgressText, goal + "/" + goal); // as it would be
    WriteLoss(_eventRewardLossString, step.StepGoal());
    // Icons from an earlier showing are removed first, or they would pile up.
    Utilities::DestroyAllChildren(*_rewardIconParent);
    // The first reward stands for the whole step; a step without rewards shows none.
    if (!step.StepRewards().empty())
        EventRewardIconDictionaryScriptableObject::Get().ShowIcon(step.StepRewards().front(), true, *_rewardIconParent);
}
}
