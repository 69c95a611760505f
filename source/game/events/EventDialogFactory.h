#pragma once

#include "EventRewardParameter.h"

#include "engine/world/Component.h"

#include <vector>

namespace Common
{
// Where on the main menu a kind of reward is kept.
struct EventRewardTypeFlyToInfo
{
    EventRewardType RewardType = EventRewardType::Coins;
    Ref<Object> Destination;
    FIELDS(RewardType, Destination)
};

struct EventRewardTypeFlyToInfoSet
{
    std::string SetKey; // a page of the main menu, whatever the case
    std::vector<EventRewardTypeFlyToInfo> RewardFlyToInfos;
    FIELDS(SetKey, RewardFlyToInfos)
};

// The places that the main menu has for events: two columns of icons, and the counters that rewards fly to.
class EventDialogFactory : public Component
{
public:
    static inline Ref<EventDialogFactory> Instance;

    Object* LeftSideIconsParent() const { return _leftSideEventIconParent; }
    Object* RightSideIconsParent() const { return _rightSideEventIconParent; }

    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfos(const std::string& setKey) const;
    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfosForCurrentPage() const;

    void OnCreated() override;

private:
    Ref<Object> _leftSideEventIconParent;
    Ref<Object> _rightSideEventIconParent;
    std::vector<EventRewardTypeFlyToInfo> _rewardFlyToInfos;
    std::vector<EventRewardTypeFlyToInfoSet> _rewardFlyToInfoLibrary; // by page; the first one stands for all others

    FIELDS(_leftSideEventIconParent, _rightSideEventIconParent, _rewardFlyToInfos, _rewardFlyToInfoLibrary)
};
}
