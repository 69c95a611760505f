/*
 * Runs the bar icon of a collection event, with the current step's amount, its reward and the
 * grand prize. Setup shows the ladder as it stands. After a level, an update lets the gain fly in
 * and then counts the bar up, going from step to step until it has caught up with the ladder. The
 * displayed step and amount are kept apart from the organizer's ladder, and the animation closes
 * the gap between them.
 */
#include "EventProgressBar.h"

#include "EventGoalIconDictionaryScriptableObject.h"
#include "GoalIcons.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/icons/StepPace.h"
#include "game/events/items/FullScreenCollectionEventFlyingItemSystem.h"
#include "game/events/kinds/CollectionEventOrganizer.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

#include <algorithm>

REGISTER_COMPONENT(Common::EventProgressBar)

namespace Common
{
namespace
{
constexpr float UsualStepTime = 0.5f;
}

CollectionEventOrganizer& EventProgressBar::GetCollection() const
{
    // The reference cast throws for an organizer of another kind, so this icon suits collection
    // events only.
    return dynamic_cast<CollectionEventOrganizer&>(*GetOrganizer());
}

void EventProgressBar::SetUpIconInternal()
{
    _eventStepProgressSlider->SetEnabled(false); // a tap is for the whole icon
    const CollectionEventOrganizer& organizer = GetCollection();
    const StepLadder ladder = organizer.GetLadder();
    _currentStepIndex = ladder.CurrentStep();
    const StepLadder::Step& step = ladder.Steps.at(_currentStepIndex);
    ShowProgress(step.Amount, step.Goal);
    if (const EventGoalIconParameter* goal = FindGoalIcon(organizer))
        _currentCollectionGoalImage->Sprite = goal->GoalIcon;
    CreateStepReward();
    // The grand prize is the first reward of the final step; any further ones are not shown here.
    if (const auto& rewards = organizer.CollectionEventData().GetFinalStep().StepRewards(); !rewards.empty())
        CreateRewardIcon(rewards.front(), _grandPrizeRewardIconParent, _grandPrizeRewardIconParticleParent,
                         _grandPrizeIcon);
}

void EventProgressBar::ShowProgress(int amount, int goal)
{
    _currentlyDisplayedProgress = amount;
    // The divisor is at least 1, so a goal of 0 can't divide by zero. An amount of 3 with a goal
    // of 4 sets the slider to 0.75.
    _eventStepProgressSlider->Set(static_cast<float>(amount) / static_cast<float>(std::max(goal, 1)));
    Write(_eventStepProgressText, Texts::Number(amount) + "/" + Texts::Number(goal));
}

void EventProgressBar::CreateStepReward()
{
    const auto& rewards =
        GetCollection().CollectionEventData().CollectionEventSteps().at(_currentStepIndex).StepRewards();
    if (!rewards.empty())
        CreateRewardIcon(rewards.front(), _rewardIconParent, _rewardIconParticleParent, _currentRewardIcon);
}

void EventProgressBar::CreateRewardIcon(const EventRewardParameter& reward, Object* parent, Object* particleParent,
                                        Ref<BaseEventRewardIcon>& slot)
{
    if (!parent)
        return;
    // The slot's old icon goes first, so that two never share the parent.
    if (slot)
        slot->GetObject().Destroy();
    slot = EventRewardIconDictionaryScriptableObject::Get().CreateIcon(reward, true, parent);
    if (!slot)
        return;
    slot->SetParticleParent(particleParent);
    const Vector2 size = parent->GetRectangle()->GetSize();
    slot->SetIconScale(size.X, size.Y);
    slot->ShowIcon(false, BaseEventRewardIcon::IdleSparkleType::NONE);
}

// What the last level brought.

Routine EventProgressBar::RunUpdateProgress(EventLastGameProgressData lastProgressData)
{
    const int gain = GetCollection().CalcLastGameProgressForGoal(lastProgressData);
    // An open popup would cover the flight, so the bar then counts up right away.
    const bool isCovered = PopupManager::Instance && PopupManager::Instance->IsPopupOpen();
    if (gain > 0 && _collectionSystemPrefab && !isCovered)
        co_await FlyItem(gain, GetCollection().CollectionEventData().GetMultiplier(lastProgressData));

    // Counts the steps to go through, the displayed one included: from step 1 to step 3 makes 3. A
    // result below the usual time is what GoToNextStep gets as being in a hurry.
    const float stepTime =
        GetStepTime(UsualStepTime, GetCollection().GetLadder().CurrentStep() - _currentStepIndex + 1);
    while (true)
    {
        // Fetched anew in each round, since the ladder may change while the routine waits.
        const StepLadder ladder = GetCollection().GetLadder();
        const StepLadder::Step step = ladder.Steps.at(_currentStepIndex);
        // Stops at an empty step, or when the ladder stands at an earlier step than the one shown,
        // as the bar can only step forward here.
        if (step.Amount <= 0 || ladder.CurrentStep() < _currentStepIndex)
            co_return;
        co_await CountUpTo(step.Amount, step.Goal, stepTime);
        // The last step has no successor, so its bar stays full.
        if (!step.IsFull() || _currentStepIndex + 1 >= ladder.Count())
            co_return;
        co_await GoToNextStep(ladder.Steps.at(_currentStepIndex + 1).Goal, stepTime < UsualStepTime);
    }
}

Routine EventProgressBar::FlyItem(int amount, int multiplier)
{
    Object* front = EventDialogFactory::Instance ? EventDialogFactory::Instance->RewardsUIParent() : nullptr;
    const Ref<FullScreenCollectionEventFlyingItemSystem> show =
        Object::Create(*_collectionSystemPrefab, front).Get<FullScreenCollectionEventFlyingItemSystem>();
    Action<> collected;
    collected.Add(this, &EventProgressBar::OnCollect);
    DisableButton(); // in front of everything, it would open its dialog behind itself
    show->Setup(&GetObject(), GetObject().GetParent(), &_currentCollectionGoalImage->GetObject());
    // The multiplier is already in the amount and is divided out: 6 with a multiplier of 2 passes
    // on 3.
    show->Run(_eventID, GetCollection().CollectionEventData().FlyingItemActiveLimit(), amount / multiplier, multiplier,
              _flyingItemSpawnSfx, collected);
    // If the show is destroyed early, that counts as landed, or the button would stay off.
    const Until landed{[show] { return !show || !show->IsRunning(); }};
    co_await landed;
    // The event may have expired during the flight, and then the button stays off.
    if (GetOrganizer() && GetOrganizer()->CurrentState() != BaseEventOrganizer::EventState::Expired)
        EnableButton();
    if (show)
        show->GetObject().Destroy();
}

Routine EventProgressBar::CountUpTo(int target, int goal, float time)
{
    // Kept apart, because ShowProgress changes the displayed amount in each round.
    const int start = _currentlyDisplayedProgress;
    for (float share = 0; _currentlyDisplayedProgress != target;)
    {
        if (!_eventUpdateSFX.empty())
            SoundManager::SoundManager::TryPlaySingle(_eventUpdateSFX);
        share = std::min(share + Clock::GetFrameTime() / time, 1.0f);
        // From 2 to 10, a share of 0.5 shows 6. The cast drops fractions, and the cap at 1.0 makes
        // the last round land exactly on the target.
        ShowProgress(start + static_cast<int>(share * static_cast<float>(target - start)), goal);
        co_await NextFrame{};
    }
}

// The reward that was reached makes room for the next one, at once in a hurry.
Routine EventProgressBar::GoToNextStep(int goal, bool isInHurry)
{
    if (!_eventStepCompleteSFX.empty())
        SoundManager::SoundManager::TryPlay(_eventStepCompleteSFX);
    // Raised before CreateStepReward, which reads the index to choose the reward.
    ++_currentStepIndex;
    if (_currentRewardIcon && !isInHurry)
    {
        _currentRewardIcon->HideAndDestroy();
        // The old icon needs time to hide, and the next one waits until it is gone. In a hurry,
        // CreateRewardIcon destroys it instead.
        const Until gone{[icon = _currentRewardIcon] { return !icon; }};
        co_await gone;
    }
    CreateStepReward();
    // Back to 0, so that CountUpTo starts the new step from an empty bar.
    ShowProgress(0, goal);
}

void EventProgressBar::OnCollect()
{
    if (!_flyingItemCollectSfx.empty())
        SoundManager::SoundManager::TryPlaySingle(_flyingItemCollectSfx);
    if (_goalFlourishController)
        _goalFlourishController->Play(true, true);
}
}
