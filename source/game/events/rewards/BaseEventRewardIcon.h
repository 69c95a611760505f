/*
 * Base of the icons that show an event's reward: it has the animation, the effects and the flight
 * in common, while derived icons supply the picture through SetIcon. They can also override the
 * text position, the backing, the description button and the flight. The parts come from the
 * template or are looked up in OnCreated, so that has to run before the icon is shown or hidden.
 */
#pragma once

#include "engine/animation/ParameterName.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Template.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <optional>

class Animator;
class Button;
class Image;
class Rectangle;

namespace Common
{
class AnimatorStateHandler;
class FlyToTargetUI;
class QuorvUIParticle;
class UIFlourish;

// A reward as the player sees it: it appears and goes, glitters, and flies to where it is kept. Which icon a reward has
// stands in the EventRewardIconDictionaryScriptableObject.
class BaseEventRewardIcon : public Component
{
public:
    static inline const std::string REWARD_COLLECTED_SOUND_ID = "event_reward_collect";

    // What shines behind or over the icon while it is shown. NONE adds nothing, but doesn't put
    // out a glow that is already on.
    enum class IdleSparkleType
    {
        NONE,
        GLOW,
        SPARKLE,
        GLOW_AND_SPARKLE
    };
    enum class TextPosition
    {
        NONE,
        BOTTOM,
        TOP
    };
    // The source file turns these into state numbers, so their order counts.
    enum class AnimatorStates
    {
        ShowEventRewardIcon,
        HideEventRewardIcon
    };

    EventRewardParameter RewardParameters;
    Ref<Object> SlotParent;

    virtual void SetIcon(const EventRewardParameter& reward, bool showText) = 0;
    // This and the next two do nothing here; icons without text, backing or description need not
    // override them.
    virtual void SetTextPosition(TextPosition) {}
    virtual void HideIconBacking(bool /*removeIconPadding*/) {}
    virtual void SetUpShowDescriptionButton(const Action<>&) {}

    void ShowIcon(bool doFlourish, IdleSparkleType idleSparkleType);
    void HideIcon(bool doFlourish);
    void ImmediatelyHideIcon();
    void HideAndDestroy();
    void Shimmer();
    void SetIconShownCallback(Action<> callback);
    void SetIconHiddenCallback(Action<> callback);

    void SetIconScale(float width, float height); // to fit there
    void SetParticleParent(Object* target);
    void FlipVisual();
    Asset<Picture> RewardSprite() const;
    void PlaySfx() const;

    // False when it can't fly; then nobody is told of its arrival.
    virtual bool BeginFlyToEndPoint(Object* dest, Action<> completeAction, std::optional<float> newSpeed = {});

    void OnCreated() override;
    void OnEnabled() override;

protected:
    // May be missing for RewardSprite, which then gives an empty picture; FlipVisual needs it.
    Ref<Image> _rewardImage;
    Ref<Button> _showDescriptionButton; // off, for icons without a description
    Ref<Image> _showDescriptionImage;

private:
    Ref<Animator> _rewardIconAnimator;
    Ref<AnimatorStateHandler> _rewardIconAnimatorStateHandler;
    // The triggers must bear the same names in the animator.
    ParameterName _showIconTrigger = "ShowIconTrigger";
    ParameterName _hideIconTrigger = "HideIconTrigger";
    ParameterName _immediatelyHideIconTrigger = "ImmediatelyHideIconTrigger";
    ParameterName _shimmerIconTrigger = "ShimmerIconTrigger";
    Ref<UIFlourish> _flourishController;
    Asset<Template> _idleSparklesPrefab;
    Ref<Object> _backGlowObject;
    Ref<Object> _particlesForegroundParent;
    // Without it BeginFlyToEndPoint returns false.
    Ref<FlyToTargetUI> _flyToTargetController;
    Vector2 _flyToTargetDestScale{180, 180}; // its size on arrival
    // Null until PlaySparkles first makes it.
    Ref<QuorvUIParticle> _activeIdleSparkles;
    // What was last asked for, not whether the animation has finished.
    bool _isShown = false;

    void PlaySparkles();
    void Flourish() const;
    void HideGlow();
    void Leave() { GetObject().Destroy(); }

protected:
    // Without the sparkles and _isShown, which arise only while the game runs. Derived icons add
    // their own with FIELDS_OF.
    FIELDS(_rewardImage, _showDescriptionButton, _showDescriptionImage, _rewardIconAnimator,
           _rewardIconAnimatorStateHandler, _showIconTrigger, _hideIconTrigger, _immediatelyHideIconTrigger,
           _shimmerIconTrigger, _flourishController, _idleSparklesPrefab, _backGlowObject, _particlesForegroundParent,
           _flyToTargetController, _flyToTargetDestScale)
};
}
