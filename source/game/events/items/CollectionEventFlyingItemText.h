/*
 * Declares the label that shows a number beside a flying item. Showing and hiding switch its whole
 * object on and off, while fading in, popping and leaving go through the one private Animate.
 */
#pragma once

#include "engine/drawing/Color.h"
#include "engine/world/Component.h"

#include <string>

class Animator;
class Text;

namespace Common
{
class UIFlourish;

// The amount beside flying items.
class CollectionEventFlyingItemText : public Component
{
public:
    // Sent to the animator by name, so AnimatePop sets the trigger "POP"; NONE and DONE are sent
    // by no method here.
    enum class AnimationStates
    {
        NONE,
        FADE_IN,
        POP,
        EXIT,
        DONE
    };

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    void SetText(const std::string& text);
    void SetFontColor(const Color& color);
    void AnimateFadeIn() { Animate(AnimationStates::FADE_IN); }
    void AnimatePop() { Animate(AnimationStates::POP); }
    void AnimateExit() { Animate(AnimationStates::EXIT); }
    void Flourish();

private:
    Ref<Text> _text;
    // May be unset, and Flourish then does nothing; `_text` is used unchecked and has to be set.
    Ref<UIFlourish> _flourishController;

    void Animate(AnimationStates state);

    FIELDS(_text, _flourishController)
};
NAMES(CollectionEventFlyingItemText::AnimationStates, NONE, FADE_IN, POP, EXIT, DONE)
}
