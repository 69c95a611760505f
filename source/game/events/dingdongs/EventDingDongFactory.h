#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <string>

namespace Common
{
// Shows what was just won where it was won: over the board what a running event has counted, in a dialog a reward.
class EventDingDongFactory : public Component
{
public:
    static inline Ref<EventDingDongFactory> Instance;

    // Only for goals of a running event.
    void CreateDingDong(const std::string& goalType, int amount, Vector2 position);
    void CreateRewardDingDong(const EventRewardParameter& reward, Object& parent, Action<> onDingDongDestroyed = {});

    void OnCreated() override;

private:
    Asset<Template> _eventDingDong;
    Asset<Template> _eventDingDongUI;

    FIELDS(_eventDingDong, _eventDingDongUI)
};
}
