/*
 * Feeds the radial icon from the season pass organizer. Ordinary steps and looping steps are
 * joined into one run of indices, so GetStepProgress and GetFinalStepIndex must count them the
 * same way. CountReadySteps gives the notifier its number, with the VIP rewards included only
 * while VIP is active.
 */
#include "SeasonPassRadialEventIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/events/icons/RadialProgressTracker.h"
#include "game/events/items/CollectionEventFlyingItemSystem.h"
#include "game/events/season/SeasonPassEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::SeasonPassRadialEventIcon)

namespace Common
{
SeasonPassEventOrganizer& SeasonPassRadialEventIcon::GetSeason() const
{
    // The cast to a reference throws std::bad_cast if the icon belongs to an organizer of another
    // kind.
    return dynamic_cast<SeasonPassEventOrganizer&>(*GetOrganizer());
}

void SeasonPassRadialEventIcon::SetUpIconInternal()
{
    // The limit is stored before the base set-up runs, so that it is already there for whatever
    // that starts.
    _flyingItemActiveLimit = GetSeason().SeasonPassEventData().FlyingItemActiveLimit();
    BaseRadialEventIcon::SetUpIconInternal();
}

BaseRadialEventIcon::StepProgress SeasonPassRadialEventIcon::GetStepProgress() const
{
    const SeasonPassEventOrganizer& season = GetSeason();
    const SeasonPassEventSaveData& progress = season.SeasonPassProgress();
    const SeasonPassEventScriptableObject& data = season.SeasonPassEventData();
    const int steps = data.GetFinalStepIndex() + 1;
    // Looping steps are numbered on from the ordinary ones: with a final index of 29 there are 30
    // steps, and LoopIndex 2 becomes 32.
    if (progress.IsInLoopingRewards && !progress.LoopingGoalProgress.empty())
        return {steps + progress.LoopIndex, progress.LoopingGoalProgress[progress.LoopIndex].StepGoal,
                data.LoopingEventSteps()[progress.LoopIndex].StepGoal()};
    const int current = season.GetCurrentEventStepIndex();
    return {season.GetCurrentStepIndex(), progress.EventGoalProgress[current].StepGoal,
            data.SeasonPassEventSteps()[current].StepGoal()};
}

int SeasonPassRadialEventIcon::GetFinalStepIndex() const
{
    const SeasonPassEventScriptableObject& data = GetSeason().SeasonPassEventData();
    // With a final index of 29 and 5 looping steps this gives 34, the index of the last looping
    // step.
    return data.GetFinalStepIndex() + static_cast<int>(data.LoopingEventSteps().size());
}

int SeasonPassRadialEventIcon::CountReadySteps() const
{
    const SeasonPassEventOrganizer& season = GetSeason();
    const SeasonPassEventSaveData& progress = season.SeasonPassProgress();
    int ready = season.IsVipActive() ? progress.LoopRewardsToClaim : 0;
    for (int step = 0; step < season.GetCurrentStepIndex(); ++step)
        ready += !progress.EventGoalProgress[step].StepRewardGiven +
                 (season.IsVipActive() && !progress.EventGoalProgress[step].VipStepRewardGiven);
    return ready;
}

BaseRadialEventIcon::Gain SeasonPassRadialEventIcon::GetGain(const EventLastGameProgressData& lastProgressData) const
{
    const SeasonPassEventOrganizer& season = GetSeason();
    return {season.CalcLastGameProgressForGoal(lastProgressData),
            season.SeasonPassEventData().GetMultiplier(lastProgressData)};
}

bool SeasonPassRadialEventIcon::HasCeasedCollecting() const
{
    return GetSeason().CeaseIconCollecting();
}

void SeasonPassRadialEventIcon::UpdateNotifiers()
{
    // The call names the base class on purpose: this class's ShowExpiredState leads back to
    // UpdateNotifiers and would recurse without end.
    if (GetSeason().IsExpired())
        BaseRadialEventIcon::ShowExpiredState();
    else
        BaseRadialEventIcon::UpdateNotifiers();
    // This comes after both branches, so rewards still to be claimed are counted on an expired
    // season too.
    ShowNotifier(CountReadySteps());
}
}
