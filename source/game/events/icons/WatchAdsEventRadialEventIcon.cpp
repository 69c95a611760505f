/*
 * Gives the ladder icon its ladder and its stop flag, both read afresh from the adverts organizer
 * at each call.
 */
#include "WatchAdsEventRadialEventIcon.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/events/icons/RadialProgressTracker.h"
#include "game/events/items/CollectionEventFlyingItemSystem.h"
#include "game/events/kinds/WatchAdsEventOrganizer.h"

REGISTER_COMPONENT(Common::WatchAdsEventRadialEventIcon)

namespace Common
{
WatchAdsEventOrganizer& WatchAdsEventRadialEventIcon::GetAdverts() const
{
    // The organizer must be a WatchAdsEventOrganizer; for another kind the cast throws
    // std::bad_cast.
    return dynamic_cast<WatchAdsEventOrganizer&>(*GetOrganizer());
}

StepLadder WatchAdsEventRadialEventIcon::GetLadder() const
{
    return GetAdverts().GetLadder();
}

bool WatchAdsEventRadialEventIcon::HasCeasedCollecting() const
{
    return GetAdverts().CeaseIconCollecting;
}
}
