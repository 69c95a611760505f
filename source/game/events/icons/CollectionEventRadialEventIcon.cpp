/*
 * Feeds the radial icon from a collection event: ladder, gain and multiplier come from the
 * organizer. Setup settles the collecting flag and the flying limit first, and then runs the base
 * class's setup.
 */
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

REGISTER_COMPONENT(Common::CollectionEventRadialEventIcon)

namespace Common
{
CollectionEventOrganizer& CollectionEventRadialEventIcon::GetCollection() const
{
    // Throws for an organizer of another kind, and there must be one, as the pointer is not
    // checked.
    return dynamic_cast<CollectionEventOrganizer&>(*GetOrganizer());
}

void CollectionEventRadialEventIcon::SetUpIconInternal()
{
    CollectionEventOrganizer& organizer = GetCollection();
    // The flag is kept on the organizer, not on the icon. While it is set, RunUpdateProgress skips
    // both the flight and the filling of the ring.
    if (organizer.IsFinalStepCompleted())
        organizer.CeaseIconCollecting = true;
    _flyingItemActiveLimit = organizer.CollectionEventData().FlyingItemActiveLimit();
    BaseRadialEventIcon::SetUpIconInternal();
}

StepLadder CollectionEventRadialEventIcon::GetLadder() const
{
    return GetCollection().GetLadder();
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
