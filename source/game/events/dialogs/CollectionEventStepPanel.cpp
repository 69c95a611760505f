/*
 * Shows one step as completed, active or locked, by comparing its index with that of the active
 * step.
 */
#include "CollectionEventStepPanel.h"

#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/ui/Parts.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

REGISTER_COMPONENT(Common::CollectionEventStepPanel)

namespace Common
{
void CollectionEventStepPanel::SetUpCollectionStepPanel(const std::vector<EventRewardParameter>& rewards, int step,
                                                        int activeIndex, int lastStep, bool reverseCount)
{
    const bool isCompleted = step < activeIndex;
    // Indexes start at 0 but the numbers at 1. With a last index of 4, step 0 is shown as 1, or as
    // 5 when counting in reverse.
    const std::string number = Texts::Number(reverseCount ? lastStep - step + 1 : step + 1);
    Write(_completedStepCountText, number);
    Write(_inProgressStepCountText, number);
    Show(_completedStepCountBacking, isCompleted);
    Show(_inProgressStepCountBacking, !isCompleted);
    Show(_checkmarkImage, isCompleted);
    Show(_lockImage, step > activeIndex);
    Show(_activeStepGlow, step == activeIndex);
    Show(_bottomHalfTimeline, step > 0);
    // The last step has no line upwards, except when it is the only one.
    Show(_topHalfTimeline, step < lastStep || lastStep == 0);
    // Completed steps no longer show their reward.
    if (!isCompleted && !rewards.empty())
        EventRewardIconDictionaryScriptableObject::Get().ShowIcon(rewards.front(), true, *_rewardIconParent);
}
}
