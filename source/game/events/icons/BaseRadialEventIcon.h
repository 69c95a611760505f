#pragma once

#include "game/common/sound/SoundName.h"
#include "game/events/BaseEventIcon.h"

#include "engine/drawing/Picture.h"

class Animator;
class Image;

namespace Common
{
class CollectionEventFlyingItemSystem;
class RadialProgressTracker;
class UIFlourish;

// A picture that changes when a reward waits, or when the event is over.
struct ProgressBarEventSwappableVisual
{
    Ref<::Image> Image;
    Asset<Picture> InProgressSprite;
    Asset<Picture> ReadySprite;
    Asset<Picture> ExpiredSprite;
    FIELDS(Image, InProgressSprite, ReadySprite, ExpiredSprite)
};

// A round icon at the side: a ring fills up for each step, what was won flies into it, and a number calls when rewards
// wait. A kind of event says how it stands.
class BaseRadialEventIcon : public BaseEventIcon
{
public:
    static inline const std::string COLLECT_ANIMATION_TRIGGER = "SQUISH";
    static inline const std::string STEP_COMPLETE_ANIMATION_TRIGGER = "COMPLETE";
    static inline const std::string STEP_INDEX_ANIMATION_INT = "STEP_INDEX";

    void ShowExpiredState() override;
    void UpdateNotifiers() override;

protected:
    // The step that fills now.
    struct StepProgress
    {
        int Index = 0;
        int Amount = 0;
        int Goal = 1;
    };
    // What the last level brought, and how often it counts.
    struct Gain
    {
        int Amount = 0; // doubled already
        int Multiplier = 1;
    };

    Ref<RadialProgressTracker> _radialProgressTracker;
    std::vector<Ref<Object>> _iconLibrary; // a picture for each step
    Ref<CollectionEventFlyingItemSystem> _flyingItemSystem;
    SoundName _flyingItemSpawnSfx;
    SoundName _flyingItemCollectSfx;
    Ref<UIFlourish> _flourishController;
    bool _setStepIconWithAnimation = false;
    std::vector<ProgressBarEventSwappableVisual> _swappableVisuals;
    Ref<Object> _readyTextObject;
    Ref<Object> _expiredTextObject;
    int _flyingItemActiveLimit = 1;

    virtual StepProgress GetStepProgress() const = 0;
    virtual int GetFinalStepIndex() const = 0;
    virtual int CountReadySteps() const = 0; // whose rewards wait for the player
    virtual Gain GetGain(const EventLastGameProgressData& lastProgressData) const = 0;
    virtual bool HasCeasedCollecting() const { return false; }
    virtual void SetIcon(int index);
    virtual void OnStepComplete(int index);
    virtual void OnCollect();

    void SetUpIconInternal() override;
    Routine RunUpdateProgress(EventLastGameProgressData lastProgressData) override;

private:
    void UpdateRadialProgressTracker(bool setImmediate);
    Routine FlyItems(Gain gain);
    void ShowTexts(Object* shown);

protected:
    FIELDS_OF(BaseEventIcon, _radialProgressTracker, _iconLibrary, _flyingItemSystem, _flyingItemSpawnSfx,
              _flyingItemCollectSfx, _flourishController, _setStepIconWithAnimation, _swappableVisuals,
              _readyTextObject, _expiredTextObject)
};
}
