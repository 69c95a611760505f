#include "WatchAdsEventRadialEventIcon.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/events/icons/RadialProgressTracker.h"
#include "game/events/items/CollectionEventFlyingItemSystem.h"
#include "game/events/kinds/WatchAdsEventOrganizer.h"

#include <algorithm>

REGISTER_COMPONENT(Common::WatchAdsEventRadialEventIcon)

namespace Common
{
WatchAdsEventOrganizer& WatchAdsEventRadialEventIcon::GetAdverts() const
{
    return dynamic_cast<WatchAdsEventOrganizer&>(*GetOrganizer());
}

BaseRadialEventIcon::StepProgress WatchAdsEventRadialEventIcon::GetStepProgress() const
{
    const StepLadder ladder = GetAdverts().GetLadder();
    const int current = ladder.CurrentStep();
    return {current, ladder.Steps.at(current).Amount, ladder.Steps.at(current).Goal};
}

int WatchAdsEventRadialEventIcon::GetFinalStepIndex() const
{
    return GetAdverts().GetFinalEventStepIndex();
}

int WatchAdsEventRadialEventIcon::CountReadySteps() const
{
    using enum BaseEventOrganizer::EventState;
    const WatchAdsEventOrganizer& adverts = GetAdverts();
    if (adverts.CurrentState() == PresentingRewards || adverts.CurrentState() == AcceptingRewards)
        return 0;
    const StepLadder ladder = adverts.GetLadder();
    return static_cast<int>(
        std::ranges::count_if(ladder.Steps, [](const auto& step) { return step.IsFull() && !step.IsRewarded; }));
}

bool WatchAdsEventRadialEventIcon::HasCeasedCollecting() const
{
    return GetAdverts().CeaseIconCollecting;
}
}
