/*
 * Fills the part that collection dialogs share, and leaves the rest to SetUpContent of the derived
 * class. SetUpDialog runs the base set-up first, since GetCollection finds the organizer by the
 * event ID stored there. It then shows the current step, the race prize and the derived content,
 * in that order.
 */
#include "BaseCollectionEventDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/icons/GoalIcons.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

#include <algorithm>

namespace Common
{
CollectionEventOrganizer* BaseCollectionEventDialog::GetCollection() const
{
    // Null when the event is gone and also when it is of another kind; SetUpDialog then stops
    // after the base part.
    return dynamic_cast<CollectionEventOrganizer*>(GetOrganizer());
}

void BaseCollectionEventDialog::SetUpDialog(const std::string& eventID, BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    CollectionEventOrganizer* organizer = GetCollection();
    if (!organizer)
        return;
    Write(_eventTitleText, organizer->BaseEventData().EventTitleText().Get());
    if (const EventGoalIconParameter* goal = FindGoalIcon(*organizer); goal && _currentCollectionGoalImage)
        _currentCollectionGoalImage->Sprite = goal->GoalIcon;
    ShowProgress(*organizer);
    ShowRacePrize(*organizer);
    SetUpContent(*organizer);
}

void BaseCollectionEventDialog::ShowProgress(const CollectionEventOrganizer& organizer)
{
    const StepLadder ladder = organizer.GetLadder();
    const int current = ladder.CurrentStep();
    // The same index is used for the ladder and for the event's steps below, so both need an entry
    // for it; at() throws otherwise.
    const StepLadder::Step& step = ladder.Steps.at(current);
    // The division is done in floats, so 3 of 12 gives 0.25 and not 0. A goal of 0 is raised to 1
    // to avoid dividing by zero.
    if (_eventStepProgressSlider)
        _eventStepProgressSlider->Set(static_cast<float>(step.Amount) / static_cast<float>(std::max(step.Goal, 1)));
    Write(_eventStepProgressText, Texts::Number(step.Amount) + "/" + Texts::Number(step.Goal));
    ShowReward(organizer.CollectionEventData().CollectionEventSteps().at(current).StepRewards(), true,
               _rewardIconParent);
}

void BaseCollectionEventDialog::ShowRacePrize(const CollectionEventOrganizer& organizer) const
{
    const EventRewardParameter* const prize =
        organizer.HasLeaderboardMode() ? organizer.LeaderboardMode()->GetTopPrizeChaseRewardParameter() : nullptr;
    Show(_leaderboardPrizeController, prize != nullptr);
    // Init is called without a prize too, so it has to accept null.
    if (_leaderboardPrizeController)
        _leaderboardPrizeController->Init(prize);
}

void BaseCollectionEventDialog::ShowReward(const std::vector<EventRewardParameter>& rewards, bool showText,
                                           Object* place)
{
    // Only the first reward gets an icon, even if the step gives several.
    if (place && !rewards.empty())
        EventRewardIconDictionaryScriptableObject::Get().ShowIcon(rewards.front(), showText, *place);
}

std::string BaseCollectionEventDialog::GetGoalName(const CollectionEventOrganizer& organizer, int count)
{
    const EventGoalIconParameter* goal = FindGoalIcon(organizer);
    return goal ? goal->GetGoalName(count) : "";
}
}
