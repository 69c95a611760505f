/*
 * Holds the rules of the offer ladder: where its icon sits, what a product contains and which
 * dialogs and icon its settings need. The organizer turns to GetGoods when a product isn't that of
 * the next step.
 */
#include "IAPTreasureEventDataScriptableObject.h"

#include "game/events/EventRules.h"
#include "game/events/dialogs/IAPTreasureEventDialog.h"
#include "game/events/icons/SimpleEventIcon.h"

#include <algorithm>

namespace Common
{
IAPTreasureEventDataScriptableObject::IAPTreasureEventDataScriptableObject()
{
    _iconLocation = Common::IconLocation::RIGHT;
    _preferredIconSlot = 1;
}

std::vector<EventRewardParameter> IAPTreasureEventDataScriptableObject::GetGoods(const std::string& productID) const
{
    // Only the first step with this product counts, unlike in a sale, where all matching steps are
    // joined. An unknown product gives an empty list.
    const auto step = std::ranges::find(_eventSteps, productID, &IAPEventStepData::ProductID);
    return step == _eventSteps.end() ? std::vector<EventRewardParameter>() : step->StepRewards();
}

bool IAPTreasureEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedIcon<SimpleEventIcon>("/_eventIconKey", EventIconKey());
    rules.NeedDialog<IAPTreasureEventDialog>("/_eventDialogKey", EventDialogKey());
    rules.NeedDialogIfAny<IAPTreasureEventDialog>("/_startingDialogKey", StartingDialogKey());
    IAPEventStepData::CheckProducts(_eventSteps, IapID(), rules);
    return EventDataWithSteps::RemoteConfigIsValid(rules);
}
}
