#pragma once

#include "engine/world/Component.h"

class Animator;
class Text;

namespace Common
{
class AnimatorStateHandler;

// The banner that ends a level: a fanfare, or the word that no moves are left. It takes itself away.
class EndGameAnimation : public Component
{
public:
    enum class AnimatorStates
    {
        NONE,
        SHOW_FANFARE,
        FANFARE_DONE,
        NO_MOVES_REMAINING,
        NO_MOVES_REMAINING_DONE
    };

    void ShowWin(const Action<>& callback);
    void ShowLoss(const Action<>& callback);
    void ForceEnd(); // a tap skips it; the callback is not called
    void SetLossText(const std::string& text);
    void OnDone();

    void OnCreated() override;

private:
    Ref<Animator> _animator;
    Ref<AnimatorStateHandler> _animatorStateHandler;
    Action<> _callback;
    Ref<Text> _loseText;

    void Play(AnimatorStates animation, AnimatorStates end, const Action<>& callback);

    FIELDS(_loseText)
    OPERATIONS(OnDone)
};
NAMES(EndGameAnimation::AnimatorStates, NONE, SHOW_FANFARE, FANFARE_DONE, NO_MOVES_REMAINING, NO_MOVES_REMAINING_DONE)
}
