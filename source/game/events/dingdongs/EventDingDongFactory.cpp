/*
 * Creates the notices from two templates: one at a position over the board for a counted goal, one
 * inside a given dialog object for a reward. The component offers itself as the shared instance
 * when it is created, and callers reach it through that.
 */
#include "EventDingDongFactory.h"

#include "EventDingDong_UI.h"

#include "engine/core/Log.h"
#include "game/common/singletons/BecomeInstance.h"
#include "game/events/icons/EventGoalIconDictionaryScriptableObject.h"
#include "game/events/manager/EventManager.h"

REGISTER_COMPONENT(Common::EventDingDongFactory)

namespace Common
{
void EventDingDongFactory::OnCreated()
{
    BecomeInstance(Instance, *this);
}

void EventDingDongFactory::CreateDingDong(const std::string& goalType, int amount, Vector2 position)
{
    // An unknown type is only logged; the check below decides whether a notice appears.
    if (goalType == NameOf(DefaultEventGoalTypes::Unknown))
        Log::Error(
            "<color=cyan>[EventDingDongFactory]</color> Attempted to create a dingdong for an unknown goal type, "
            "this is not allowed\nIf you have added a new piece type, it may not be accounted for in the current "
            "game mode");
    const EventManager* events = EventManager::Instance;
    if (!events || !events->IsGoalTypeInRunningCollectionEvent(goalType))
        return;
    const auto* icons = events->GoalIconDictionary();
    const EventGoalIconParameter* goal = icons ? icons->GetGoalIconParameter(goalType, "") : nullptr;
    // Without an entry for the goal, the notice still appears, with an empty picture and the
    // amount.
    Object::Create(*_eventDingDong, position)
        .Get<EventDingDong>()
        ->SetUpDingDong(goal ? goal->GoalIcon : Asset<Picture>(), amount);
}

void EventDingDongFactory::CreateRewardDingDong(const EventRewardParameter& reward, Object& parent,
                                                Action<> onDingDongDestroyed)
{
    // The callback moves on to the notice, which calls it when it is destroyed.
    Object::Create(*_eventDingDongUI, &parent)
        .Get<EventDingDong_UI>()
        ->SetUpDingDong(reward, std::move(onDingDongDestroyed));
}
}
