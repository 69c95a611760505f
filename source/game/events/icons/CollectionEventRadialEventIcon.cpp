#include "CollectionEventRadialEventIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/events/icons/RadialProgressTracker.h"
#include "game/events/items/CollectionEventFlyingItemSystem.h"
#include "game/events/kinds/CollectionEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::CollectionEventRadialEventIcon)

namespace Common
{
CollectionEventOrganizer& CollectionEventRadialEventIcon::GetCollection() const
{
    return dynamic_cast<CollectionEventOrganizer&>(*GetOrganizer());
}

void CollectionEventRadialEventIcon::SetUpIconInternal()
{
    CollectionEventOrganizer& organizer = GetCollection();
    if (organizer.IsFinalStepCompleted())
        organizer.CeaseIconCollecting = true;
    _flyingItemActiveLimit = organizer.CollectionEventData().FlyingItemActiveLimit();
    BaseRadialEventIcon::SetUpIconInternal();
}

BaseRadialEventIcon::StepProgress CollectionEventRadialEventIcon::GetStepProgress() const
{
    const StepLadder ladder = GetCollection().GetLadder();
    const int current = ladder.CurrentStep();
    return {current, ladder.Steps.at(current).Amount, ladder.Steps.at(current).Goal};
}

int CollectionEventRadialEventIcon::GetFinalStepIndex() const
{
    return GetCollection().GetFinalEventStepIndex();
}

int CollectionEventRadialEventIcon::CountReadySteps() const
{
    using enum BaseEventOrganizer::EventState;
    const CollectionEventOrganizer& organizer = GetCollection();
    if (organizer.CurrentState() == PresentingRewards || organizer.CurrentState() == AcceptingRewards)
        return 0;
    const StepLadder ladder = organizer.GetLadder();
    return static_cast<int>(
        std::ranges::count_if(ladder.Steps, [](const auto& step) { return step.IsFull() && !step.IsRewarded; }));
}

BaseRadialEventIcon::Gain
CollectionEventRadialEventIcon::GetGain(const EventLastGameProgressData& lastProgressData) const
{
    const CollectionEventOrganizer& organizer = GetCollection();
    return {organizer.CalcLastGameProgressForGoal(lastProgressData),
            organizer.CollectionEventData().GetMultiplier(lastProgressData)};
}

bool CollectionEventRadialEventIcon::HasCeasedCollecting() const
{
    return GetCollection().CeaseIconCollecting;
}
}
