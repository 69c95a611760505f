#pragma once

#include "EventGoals.h"
#include "EventRewardParameter.h"

#include "engine/world/Template.h"
#include "game/common/ui/rewards/GachaBoxData.h"

#include <functional>
#include <vector>

namespace Common
{
class BaseEventIcon;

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

    // A reward dialog has closed.
    using DoneWithRewards = std::function<void(EventRewardPresentationType, const std::vector<EventRewardParameter>&,
                                               EventRewardDialogDoneStatus)>;

    Object* LeftSideIconsParent() const { return _leftSideEventIconParent; }
    Object* RightSideIconsParent() const { return _rightSideEventIconParent; }

    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfos(const std::string& setKey) const;
    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfosForCurrentPage() const;

    // None when there is no such icon.
    BaseEventIcon* CreateIcon(const std::string& iconKey, const std::string& eventID, IconLocation location,
                              int preferredIconSlot);
    void RemoveIcon(const BaseEventIcon& icon);
    void ScaleIcons(IconLocation location, float progressBarHeight);
    void OrderIcons();

    // False when there is no such dialog; then nothing is called back.
    bool CreateEventDialog(const std::string& eventDialogKey, const std::string& eventID, BaseEventIcon* originIcon,
                           bool wasAutoStarted);
    bool CreateEventRewardDialog(DoneWithRewards onDone, const std::vector<EventRewardParameter>& rewardsToGive,
                                 const std::string& titleText, bool animateMenuBar, const std::string& sourceKey);
    bool CreateInteractableEventRewardDialog(DoneWithRewards onDone,
                                             const std::vector<EventRewardParameter>& rewardsToGive,
                                             const std::string& titleText, bool animateMenuBar, int stepIndex,
                                             const std::string& sourceKey);
    bool CreateChestEventRewardDialog(DoneWithRewards onDone, const std::vector<EventRewardParameter>& rewardsToGive,
                                      const std::string& titleText, bool animateMenuBar, const std::string& chestSetKey,
                                      ChestRewardType chestType, const std::string& sourceKey);

    // By the names under which the popup queue knows the reward dialogs.
    static std::string GetRewardDialogKey(EventRewardPresentationType presentation);

    void OnCreated() override;

private:
    Ref<Object> _leftSideEventIconParent;
    Ref<Object> _rightSideEventIconParent;
    std::vector<EventRewardTypeFlyToInfo> _rewardFlyToInfos;
    std::vector<EventRewardTypeFlyToInfoSet> _rewardFlyToInfoLibrary; // by page; the first one stands for all others

    FIELDS(_leftSideEventIconParent, _rightSideEventIconParent, _rewardFlyToInfos, _rewardFlyToInfoLibrary)
};
}
