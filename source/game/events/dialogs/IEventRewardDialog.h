/*
 * Defines the contract between whoever hands out event rewards and the dialog that shows them. An
 * implementer supplies SetUpDialog; chest rewards arrive through SetUpChestDialog, which by
 * default ends up in the same method. The done action has a shared place here, but nothing in the
 * interface stores or runs it, so that stays with the implementer.
 */
#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/events/manager/EventDialogFactory.h"

namespace Common
{
using EventRewards = std::vector<EventRewardParameter>;
using EventRewardFlyToInfos = std::vector<EventRewardTypeFlyToInfo>;

// Shows rewards that the player already owns, and says when it is done.
class IEventRewardDialog : public BasePopupDialogController
{
public:
    virtual void SetUpDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                             const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos,
                             bool animateMenuBar, const std::string& sourceKey) = 0;
    // The default drops the set key and the chest type, so a dialog that draws no chest needs only
    // one override.
    virtual void SetUpChestDialog(EventDialogFactory::DoneWithRewards onDoneAction, const EventRewards& rewardsToGive,
                                  const std::string& titleText, const EventRewardFlyToInfos& rewardFlyToInfos,
                                  bool animateMenuBar, const std::string& /*chestSetKey*/,
                                  ChestRewardType /*chestType*/, const std::string& sourceKey)
    {
        SetUpDialog(std::move(onDoneAction), rewardsToGive, titleText, rewardFlyToInfos, animateMenuBar, sourceKey);
    }

protected:
    EventDialogFactory::DoneWithRewards _onDoneAction;
};
}
