/*
 * Drives a ring icon from numbers that derived classes supply: the step that fills now, the gain
 * of the last level and the count of waiting rewards. Setup shows the present state. An update
 * after a level lets the gained items fly in, then fills the ring, then refreshes the notifiers,
 * each part waiting for the one before it. An unassigned ring or flying system is skipped.
 */
#include "BaseRadialEventIcon.h"

#include "RadialProgressTracker.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/items/CollectionEventFlyingItemSystem.h"

namespace Common
{
void BaseRadialEventIcon::SetUpIconInternal()
{
    if (_flyingItemSystem)
        _flyingItemSystem->SetUp(GetOrganizer()->BaseEventData().IconLocation());
    SetIcon(GetStepProgress().Index);
    if (_radialProgressTracker)
    {
        Action<int> filled;
        filled.Add(this, &BaseRadialEventIcon::OnStepComplete);
        _radialProgressTracker->Setup(GetFinalStepIndex(), filled);
        UpdateRadialProgressTracker(true);
    }
    UpdateNotifiers();
}

void BaseRadialEventIcon::UpdateRadialProgressTracker(bool setImmediate)
{
    const StepProgress step = GetStepProgress();
    _radialProgressTracker->SetProgressMeter(step.Amount, step.Goal, step.Index, setImmediate);
}

Routine BaseRadialEventIcon::RunUpdateProgress(EventLastGameProgressData lastProgressData)
{
    const Gain gain = GetGain(lastProgressData);
    if (_flyingItemSystem && gain.Amount > 0 && !HasCeasedCollecting())
        co_await FlyItems(gain);
    // Asked again, because the answer may have changed while the items were flying.
    if (_radialProgressTracker && !HasCeasedCollecting())
    {
        UpdateRadialProgressTracker(false);
        // A ring that was destroyed meanwhile counts as done, or the routine would wait forever.
        const Until filled{[meter = _radialProgressTracker] { return !meter || meter->IsDone(); }};
        co_await filled;
    }
    UpdateNotifiers();
}

Routine BaseRadialEventIcon::FlyItems(Gain gain)
{
    Action<> collected;
    collected.Add(this, &BaseRadialEventIcon::OnCollect);
    // The gain already includes the multiplier, so it is divided out: 6 with a multiplier of 2
    // starts 3 items. The multiplier must not be 0.
    _flyingItemSystem->Run(_eventID, _flyingItemActiveLimit, gain.Amount / gain.Multiplier, gain.Multiplier,
                           _flyingItemSpawnSfx, collected);
    const Until landed{[items = _flyingItemSystem] { return !items || !items->IsRunning(); }};
    co_await landed;
}

void BaseRadialEventIcon::SetIcon(int index)
{
    // Without an Animator the pictures are used even if animation is asked for. An index past the
    // end of the library hides them all.
    if (Animator* animator = _setStepIconWithAnimation ? Get<Animator>() : nullptr)
        animator->SetInteger(STEP_INDEX_ANIMATION_INT, index);
    else
        for (int step = 0; step < static_cast<int>(_iconLibrary.size()); ++step)
            Show(_iconLibrary[step], step == index);
}

void BaseRadialEventIcon::OnStepComplete(int index)
{
    SetIcon(index);
    // Refreshed here too, so that the number changes with the ring and not only when the whole
    // update ends.
    UpdateNotifiers();
    if (!_eventStepCompleteSFX.empty())
        SoundManager::SoundManager::TryPlay(_eventStepCompleteSFX);
    if (Animator* animator = Get<Animator>())
        animator->SetTrigger(STEP_COMPLETE_ANIMATION_TRIGGER);
}

void BaseRadialEventIcon::OnCollect()
{
    if (!_flyingItemCollectSfx.empty())
        SoundManager::SoundManager::TryPlayRestart(_flyingItemCollectSfx);
    if (_flourishController)
        _flourishController->Play(true, true);
    if (Animator* animator = Get<Animator>())
        animator->SetTrigger(COLLECT_ANIMATION_TRIGGER);
}

// What it says.

void BaseRadialEventIcon::UpdateNotifiers()
{
    const int ready = CountReadySteps();
    ShowNotifier(ready);
    // An icon without this text leaves the timer as it is; otherwise no waiting reward means that
    // the time comes back.
    if (_readyTextObject)
        ShowTexts(ready > 0 ? _readyTextObject.Get() : nullptr);
    for (const ProgressBarEventSwappableVisual& visual : _swappableVisuals)
        visual.Image->Sprite = ready > 0 ? visual.ReadySprite : visual.InProgressSprite;
}

void BaseRadialEventIcon::ShowExpiredState()
{
    if (_expiredTextObject)
        ShowTexts(_expiredTextObject);
    if (_radialProgressTracker)
        _radialProgressTracker->SetExpired();
    // A picture with no expired version keeps the one it showed last.
    for (const ProgressBarEventSwappableVisual& visual : _swappableVisuals)
        if (visual.ExpiredSprite)
            visual.Image->Sprite = visual.ExpiredSprite;
}

// One of its words, or else the time.
void BaseRadialEventIcon::ShowTexts(Object* shown)
{
    // The test for null keeps an unassigned text from matching when nothing was asked for.
    Show(_readyTextObject, shown && shown == _readyTextObject);
    Show(_expiredTextObject, shown && shown == _expiredTextObject);
    Show(_timerText, !shown);
    Show(_timerView, !shown);
}
}
