/*
 * Declares an event icon with a slider and a text for the current step, and two reward icons, one
 * for that step and one for the grand prize. Its two overrides tie it to BaseEventIcon: one for
 * the set-up, one as the routine that receives the last game's progress. The private routines
 * share the step index and the displayed progress.
 */
#pragma once

#include "game/common/sound/SoundName.h"
#include "game/events/BaseEventIcon.h"
#include "game/events/EventRewardParameter.h"

#include "engine/world/Template.h"

class Image;
class Slider;

namespace Common
{
class BaseEventRewardIcon;
class CollectionEventOrganizer;
class UIFlourish;

// The great icon of a collection event, below the counters: the way to the next reward, and the grand prize behind it.
class EventProgressBar : public BaseEventIcon
{
protected:
    void SetUpIconInternal() override;
    Routine RunUpdateProgress(EventLastGameProgressData lastProgressData) override;

private:
    Ref<Slider> _eventStepProgressSlider;
    Ref<Text> _eventStepProgressText;
    Ref<Image> _currentCollectionGoalImage; // where items fly to
    Ref<Object> _rewardIconParent;
    Ref<Object> _rewardIconParticleParent;
    Ref<UIFlourish> _goalFlourishController;
    Ref<Object> _grandPrizeRewardIconParent;
    Ref<Object> _grandPrizeRewardIconParticleParent;
    Asset<Template> _collectionSystemPrefab;
    SoundName _flyingItemSpawnSfx;
    SoundName _flyingItemCollectSfx;

    // Both stand outside FIELDS_OF, unlike the references above, and have the type of the slot
    // that CreateRewardIcon takes.
    Ref<BaseEventRewardIcon> _currentRewardIcon;
    Ref<BaseEventRewardIcon> _grandPrizeIcon;
    int _currentStepIndex = 0;
    int _currentlyDisplayedProgress = 0;

    CollectionEventOrganizer& GetCollection() const;
    void ShowProgress(int amount, int goal);
    // The slot is taken by reference, so that one method can serve both reward icons, each with
    // its own parents.
    void CreateRewardIcon(const EventRewardParameter& reward, Object* parent, Object* particleParent,
                          Ref<BaseEventRewardIcon>& slot);
    void CreateStepReward();
    Routine FlyItem(int amount, int multiplier);
    Routine CountUpTo(int target, int goal, float time);
    Routine GoToNextStep(int goal, bool isInHurry);
    void OnCollect();

    FIELDS_OF(BaseEventIcon, _eventStepProgressSlider, _eventStepProgressText, _currentCollectionGoalImage,
              _rewardIconParent, _rewardIconParticleParent, _goalFlourishController, _grandPrizeRewardIconParent,
              _grandPrizeRewardIconParticleParent, _collectionSystemPrefab, _flyingItemSpawnSfx, _flyingItemCollectSfx)
    WATCH(_currentStepIndex, _currentlyDisplayedProgress)
};
}
