/*
 * Shows the reward of the final step as the grand prize, while the description speaks of the
 * current step: its goal and its first reward. OpenEventDialog swaps to the main dialog of the
 * same event.
 */
#include "CollectionEventStartingDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

REGISTER_COMPONENT(Common::CollectionEventStartingDialog)

namespace Common
{
void CollectionEventStartingDialog::SetUpContent(CollectionEventOrganizer& organizer)
{
    ShowReward(organizer.CollectionEventData().GetFinalStep().StepRewards(), false, _grandPrizeRewardIconParent);
    if (_eventDescription)
        _eventDescription->SetContent(CreateEventDescription(organizer));
}

std::string CollectionEventStartingDialog::CreateEventDescription(const CollectionEventOrganizer& organizer) const
{
    const auto& step = organizer.CollectionEventData().CollectionEventSteps().at(organizer.GetCurrentEventStepIndex());
    // The sentence needs a reward to name, so a step without one gets no description.
    if (step.StepRewards().empty())
        return "";
    const EventRewardParameter& reward = step.StepRewards().front();
    // Rewards that are always singular are written as 1, whatever their quantity holds.
    const int amount = reward.RewardIsAlwaysSingular() ? 1 : reward.RewardQuantity;
    const auto* entry = EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter(reward);
    // The keys are the places in the translated text. A goal of 20 with a reward of 3 fills 0 with
    // 20 and 2 with 3; the goal's name in 1 is chosen for the count of 20.
    return Texts::Get("events", _eventDescriptionString,
                      {{"0", Texts::Number(step.StepGoal())},
                       {"1", GetGoalName(organizer, step.StepGoal())},
                       {"2", Texts::Number(amount)},
                       {"3", entry ? entry->GetRewardName() : ""}});
}

void CollectionEventStartingDialog::OpenEventDialog()
{
    if (const BaseEventOrganizer* organizer = GetOrganizer())
        SwapTo(organizer->BaseEventData().EventDialogKey());
}
}
