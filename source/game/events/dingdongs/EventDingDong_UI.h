/*
 * Declares the notice for a given reward, with one part for timed rewards and one for counted
 * ones.
 */
#pragma once

#include "EventDingDong.h"

#include "game/common/rewards/EventRewardParameter.h"

class Image;

namespace Common
{
// Over a part of a dialog: a reward was given.
class EventDingDong_UI : public BaseDingDong
{
public:
    // The callback runs once the notice has been told to go.
    void SetUpDingDong(const EventRewardParameter& reward, Action<> onDingDongDestroyed);

private:
    Ref<Image> _iconSprite;
    Ref<Object> _fixedRewardParent;
    Ref<Text> _fixedRewardText;
    Ref<Object> _infiniteRewardParent;
    Ref<Text> _infiniteRewardText;

    FIELDS(_iconSprite, _fixedRewardParent, _fixedRewardText, _infiniteRewardParent, _infiniteRewardText)
};
}
