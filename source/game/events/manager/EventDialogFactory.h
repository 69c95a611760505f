#pragma once

#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "game/menu/rewards/GachaBoxData.h"
#include "game/events/EventGoals.h"

#include <functional>
#include <vector>

class Rectangle;

namespace Common
{
class BaseEventDialog;
class BaseEventIcon;
class BasePopupDialogController;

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

// What events have of the main menu: a place for a progress bar, two columns of icons, their dialogs, and the counters
// that rewards fly to.
class EventDialogFactory : public Component
{
public:
    static inline Ref<EventDialogFactory> Instance;

    // A reward dialog has closed.
    using DoneWithRewards = std::function<void(EventRewardPresentationType, const std::vector<EventRewardParameter>&,
                                               EventRewardDialogDoneStatus)>;

    const Ref<BasePopupDialogController>& StageSelectDialogController() const { return _stageSelectDialogController; }
    Object* RewardsUIParent() const { return _rewardsUIParent; } // in front of all, for shows on the full screen
    Object* LeftSideIconsParent() const { return _leftSideEventIconParent; }
    Object* RightSideIconsParent() const { return _rightSideEventIconParent; }

    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfos(const std::string& setKey) const;
    const std::vector<EventRewardTypeFlyToInfo>& GetRewardFlyToInfosForCurrentPage() const;

    // None when there is no such icon.
    BaseEventIcon* CreateIcon(const std::string& iconKey, const std::string& eventID, IconLocation location,
                              int preferredIconSlot);
    void RemoveIcon(const BaseEventIcon& icon);
    void ScaleIcons(IconLocation location, float progressBarHeight); // makes room; 0 for that of the bars there
    void OrderIcons();                                               // by their slots

    // None when there is no such dialog; then nothing is called back.
    BaseEventDialog* CreateEventDialog(const std::string& eventDialogKey, const std::string& eventID,
                                       BaseEventIcon* originIcon, bool wasAutoStarted);
    // For two dialogs of an event that lead to each other.
    BaseEventDialog* SwapToDialog(const std::string& dialogKey, const std::string& eventID, Action<> onClose,
                                  BaseEventIcon* originIcon, BaseEventDialog* pairedDialog);
    void OpenEventLeaderboardInstructionDialog(const std::string& eventID, const std::string& instructionsDialogKey,
                                               const std::string& score, const std::string& rank,
                                               Action<> onCloseCallback);
    bool CreateEventRewardDialog(DoneWithRewards onDone, const std::vector<EventRewardParameter>& rewardsToGive,
                                 const std::string& titleText, bool animateMenuBar, const std::string& sourceKey);
    bool CreateInteractableEventRewardDialog(DoneWithRewards onDone,
                                             const std::vector<EventRewardParameter>& rewardsToGive,
                                             const std::string& titleText, bool animateMenuBar, int stepIndex,
                                             const std::string& sourceKey);
    bool CreateChestEventRewardDialog(DoneWithRewards onDone, const std::vector<EventRewardParameter>& rewardsToGive,
                                      const std::string& titleText, bool animateMenuBar, const std::string& chestSetKey,
                                      ChestRewardType chestType, const std::string& sourceKey);

    // With a look of its own.
    bool CreateRewardDialogOf(const std::string& rewardDialogKey, DoneWithRewards onDone,
                              const std::vector<EventRewardParameter>& rewardsToGive, const std::string& titleText,
                              bool animateMenuBar, const std::string& sourceKey);

    // By the names under which the popup queue knows the reward dialogs.
    static std::string GetRewardDialogKey(EventRewardPresentationType presentation);

    void OnCreated() override;

private:
    Ref<BasePopupDialogController> _stageSelectDialogController;
    Ref<Rectangle> _parentEventLayoutGroupRect; // the progress bar and the columns
    Ref<Object> _progressBarParent;
    Ref<Object> _leftSideEventIconParent;
    Ref<Object> _rightSideEventIconParent;
    int _iconHeight = 215;
    int _iconSpacing = 15;
    std::vector<EventRewardTypeFlyToInfo> _rewardFlyToInfos;
    std::vector<EventRewardTypeFlyToInfoSet> _rewardFlyToInfoLibrary; // by page; the first one stands for all others
    Ref<Object> _rewardsUIParent;

    std::vector<Ref<BaseEventIcon>> _leftSideIcons;
    std::vector<Ref<BaseEventIcon>> _rightSideIcons;
    float _progressBarTotalHeight = 0; // with the gap below

    Object* GetIconParent(IconLocation location) const;
    float StackProgressBars() const; // answers their height, with the gaps below
    float GetNeededHeight(const Object& column) const;

    FIELDS(_stageSelectDialogController, _parentEventLayoutGroupRect, _progressBarParent, _leftSideEventIconParent,
           _rightSideEventIconParent, _iconHeight, _iconSpacing, _rewardFlyToInfos, _rewardFlyToInfoLibrary,
           _rewardsUIParent)
    WATCH(_progressBarTotalHeight)
};
}
