#pragma once

#include "game/common/rewards/EventRewardParameter.h"

#include "engine/world/Component.h"

#include <vector>

class Text;

namespace Common
{
// A step of an event in the list of all: done, under way, or still locked.
class CollectionEventStepPanel : public Component
{
public:
    void SetUpCollectionStepPanel(const std::vector<EventRewardParameter>& rewards, int step, int activeIndex,
                                  int lastStep, bool reverseCount);

private:
    Ref<Object> _activeStepGlow;
    Ref<Object> _completedStepCountBacking;
    Ref<Text> _completedStepCountText;
    Ref<Object> _inProgressStepCountBacking;
    Ref<Text> _inProgressStepCountText;
    Ref<Object> _topHalfTimeline; // the line that joins the steps
    Ref<Object> _bottomHalfTimeline;
    Ref<Object> _rewardIconParent;
    Ref<Object> _checkmarkImage;
    Ref<Object> _lockImage;

    FIELDS(_activeStepGlow, _completedStepCountBacking, _completedStepCountText, _inProgressStepCountBacking,
           _inProgressStepCountText, _topHalfTimeline, _bottomHalfTimeline, _rewardIconParent, _checkmarkImage,
           _lockImage)
};
}
