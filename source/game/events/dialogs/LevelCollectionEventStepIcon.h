/*
 * Declares the icon of one step, whose look is driven by animator triggers and which can show the
 * rewards it gave.
 */
#pragma once

#include "game/common/sound/SoundName.h"
#include "game/events/EventRewardParameter.h"

#include "engine/world/Component.h"

#include <vector>

class Button;

namespace Common
{
class DingDongContainer_UI;

// A step on the bar of the LevelCollectionEventDialog.
class LevelCollectionEventStepIcon : public Component
{
public:
    // The names double as animator triggers, so renaming a value means renaming its trigger and
    // its entry in NAMES.
    enum class AnimationStates
    {
        NONE,
        IN_PROGRESS,
        READY,
        HIDE
    };

    void DoAnimate(AnimationStates progressType);
    void Hide(); // its reward was given
    void GiveRewardDingDongs(const std::vector<EventRewardParameter>& rewards);

private:
    Ref<Button> _button;
    // Optional; without it the icon still hides but no rewards pop up.
    Ref<DingDongContainer_UI> _dingDongContainer;
    SoundName _dingDongSFX;

    Routine ShowDingDongs(std::vector<EventRewardParameter> rewards);

    FIELDS(_button, _dingDongContainer, _dingDongSFX)
};
NAMES(LevelCollectionEventStepIcon::AnimationStates, NONE, IN_PROGRESS, READY, HIDE)
}
