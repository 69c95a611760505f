/*
 * Drives an icon through its animator: showing, hiding and shimmering each set a trigger, and the
 * animation does the rest. What has to wait for its end, such as putting out the glow, destroying
 * the icon or telling a caller, hangs on the state handler as a listener for leaving the show or
 * hide state. _isShown holds what was asked for last, so that OnEnabled can start the appearance
 * again. The flight is left to a separate controller, and its end brings the sound and the
 * caller's action.
 */
#include "BaseEventRewardIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/common/ui/particles/UIParticleFactory.h"
#include "game/menu/rewards/FlyToTargetUI.h"

namespace Common
{
namespace
{
// The state handler takes plain integers; the order in the enum makes these 0 and 1.
constexpr int ShowState = static_cast<int>(BaseEventRewardIcon::AnimatorStates::ShowEventRewardIcon);
constexpr int HideState = static_cast<int>(BaseEventRewardIcon::AnimatorStates::HideEventRewardIcon);
}

void BaseEventRewardIcon::OnCreated()
{
    // Looks for a part on this object only where none was set, so a reference from the template
    // wins.
    const auto find = [this]<class T>(Ref<T>& part)
    {
        if (!part)
            part = Get<T>();
    };
    find(_rewardIconAnimator);
    find(_rewardIconAnimatorStateHandler);
    find(_flourishController);
    find(_flyToTargetController);
    // Taps do nothing until a kind of icon that has a description turns the button and its image
    // on.
    if (_showDescriptionButton)
        _showDescriptionButton->IsInteractable = false;
    if (_showDescriptionImage)
        _showDescriptionImage->SetEnabled(false);
}

// What is around it may have been closed for a while, or not yet opened; its animation begins anew.
void BaseEventRewardIcon::OnEnabled()
{
    if (_isShown && _rewardIconAnimator)
        _rewardIconAnimator->SetTrigger(_showIconTrigger);
}

// Coming and going.

void BaseEventRewardIcon::ShowIcon(bool doFlourish, IdleSparkleType idleSparkleType)
{
    const bool both = idleSparkleType == IdleSparkleType::GLOW_AND_SPARKLE;
    if (both || idleSparkleType == IdleSparkleType::GLOW)
        Show(_backGlowObject, true);
    if (both || idleSparkleType == IdleSparkleType::SPARKLE)
        PlaySparkles();
    // Set even without an animator or while the object is inactive; OnEnabled relies on it.
    _isShown = true;
    if (_rewardIconAnimator)
        _rewardIconAnimator->SetTrigger(_showIconTrigger);
    if (doFlourish)
        Flourish();
}

// Needs the animator, which ShowIcon can do without.
void BaseEventRewardIcon::HideIcon(bool doFlourish)
{
    _isShown = false;
    if (_backGlowObject && _backGlowObject->IsActiveSelf())
    {
        // Taken off before it is added, so that hiding twice doesn't leave two listeners. The glow
        // stays until the hide animation is left, or it would vanish before the icon.
        _rewardIconAnimatorStateHandler->RemoveListenerExit(HideState, this, &BaseEventRewardIcon::HideGlow);
        _rewardIconAnimatorStateHandler->AddListenerExit(HideState, this, &BaseEventRewardIcon::HideGlow);
    }
    if (_activeIdleSparkles)
        _activeIdleSparkles->GetObject().Destroy();
    _rewardIconAnimator->SetTrigger(_hideIconTrigger);
    if (doFlourish)
        Flourish();
}

void BaseEventRewardIcon::HideGlow()
{
    Show(_backGlowObject, false);
}

// Only the animator is told; glow and sparkles are not touched here.
void BaseEventRewardIcon::ImmediatelyHideIcon()
{
    _isShown = false;
    _rewardIconAnimator->SetTrigger(_immediatelyHideIconTrigger);
}

void BaseEventRewardIcon::HideAndDestroy()
{
    // Added before the trigger is set, so that the end of the animation can't be missed.
    _rewardIconAnimatorStateHandler->AddListenerExit(HideState, this, &BaseEventRewardIcon::Leave);
    HideIcon(false);
}

void BaseEventRewardIcon::Shimmer()
{
    PlaySparkles();
    _rewardIconAnimator->SetTrigger(_shimmerIconTrigger);
}

void BaseEventRewardIcon::SetIconShownCallback(Action<> callback)
{
    // Leaving the show state means that the appearance has ended, so the callback comes then and
    // not when ShowIcon is called.
    _rewardIconAnimatorStateHandler->AddListenerExit(ShowState, this, [callback = std::move(callback)] { callback(); });
}

void BaseEventRewardIcon::SetIconHiddenCallback(Action<> callback)
{
    _rewardIconAnimatorStateHandler->AddListenerExit(HideState, this, [callback = std::move(callback)] { callback(); });
}

// One instance is made at first need and played again later. Without prefab, parent or factory
// there are simply no sparkles.
void BaseEventRewardIcon::PlaySparkles()
{
    if (!_idleSparklesPrefab || !_particlesForegroundParent || !UIParticleFactory::Instance)
        return;
    if (!_activeIdleSparkles)
        _activeIdleSparkles =
            UIParticleFactory::Instance->CreateSingleInstance(*_particlesForegroundParent, _idleSparklesPrefab);
    if (_activeIdleSparkles)
        _activeIdleSparkles->Play();
}

void BaseEventRewardIcon::Flourish() const
{
    if (_flourishController)
        _flourishController->Play(true, true);
}

// Its looks.

void BaseEventRewardIcon::SetIconScale(float width, float height)
{
    const Vector2 own = GetObject().GetRectangle()->GetSize();
    // One factor for both axes keeps the proportions: an icon of 100 by 100 for a place of 60 by
    // 80 gets 0.6. Its own size must not be zero.
    GetObject().SetLocalScale(width <= height ? width / own.X : height / own.Y);
}

// Call it before the first sparkles, as they take their parent when they are created.
void BaseEventRewardIcon::SetParticleParent(Object* target)
{
    _particlesForegroundParent = target;
    if (_flourishController)
        _flourishController->SetParticleParent(target);
}

void BaseEventRewardIcon::FlipVisual()
{
    Object& picture = _rewardImage->GetObject();
    // Only the sign of the width changes, so a second call turns the picture back.
    picture.SetLocalScale(picture.GetLocalScale() * Vector2{-1, 1});
}

Asset<Picture> BaseEventRewardIcon::RewardSprite() const
{
    return _rewardImage ? _rewardImage->Sprite : Asset<Picture>();
}

void BaseEventRewardIcon::PlaySfx() const
{
    SoundManager::SoundManager::TryPlay(REWARD_COLLECTED_SOUND_ID);
}

// The flight.

bool BaseEventRewardIcon::BeginFlyToEndPoint(Object* dest, Action<> completeAction, std::optional<float> newSpeed)
{
    if (!_flyToTargetController)
        return false;
    _flyToTargetController->InitAndControlScale(dest, _flyToTargetDestScale, newSpeed);
    Action<> landed;
    landed.Add(this,
               [this, completeAction = std::move(completeAction)]
               {
                   PlaySfx();
                   completeAction();
               });
    // Set before the start, so that the landing finds it.
    _flyToTargetController->SetCompleteCallback(std::move(landed));
    _flyToTargetController->StartAnimation();
    return true;
}
}
