#pragma once

#include "engine/world/Component.h"
#include "game/common/sound/SoundName.h"

class Animator;
class Image;
class Text;

namespace Common
{
class AnimatorStateHandler;

// The main menu's button with all levels won in a row. After a win it counts up before the player's eyes.
class WinStreakCTAButton : public Component
{
public:
    static inline const std::string ANIMATION_START_TRIGGER_NAME = "START";

    void Init(bool didWin, const Action<>& onOpenDialogAction);
    virtual void Animate();
    void OnOpenDialog();
    void OnValueChange(); // both called by the animation
    void OnAnimationComplete();

    void OnCreated() override;

private:
    Ref<Text> _scoreText;
    Ref<Object> _scoreBadge; // shown from the first win on
    Ref<Text> _fadingScoreText;
    Ref<Object> _scoreNotifier;
    Ref<Animator> _animator;
    Ref<AnimatorStateHandler> _animatorStateHandler;
    SoundName _updateSfx;
    Ref<Object> _multiplierTag; // shown while an event multiplies what streaks bring
    Ref<Image> _goalImage;      // what that event collects
    Action<> _onOpenDialogAction;
    bool _didWin = false;
    bool _didAnimate = false;

    void WriteScore(int score);

    FIELDS(_scoreText, _scoreBadge, _fadingScoreText, _scoreNotifier, _updateSfx, _multiplierTag, _goalImage)
    WATCH(_didWin, _didAnimate)
    OPERATIONS(OnOpenDialog, OnValueChange, OnAnimationComplete)
};
}
