#pragma once

#include "engine/world/Component.h"

class Animator;
class Particles;
class Slider;
class Text;

namespace Common
{
class BasePopupDialogController;
}

// Shows how many stars the way to the next area still takes, one for each level of this area. Then it opens the area's
// chest, and then it travels.
class TravelButton : public Component
{
public:
    enum class AnimatorState
    {
        NONE,
        SHOW_STAR,
        DONE
    };
    static inline Ref<TravelButton> Instance;
    static inline const std::string LAST_COUNT_SHOWN_KEY = "LAST_COUNT_SHOWN"; // of this device

    int GetStarCount() const; // without the newest star until it has been seen
    bool CanTravel() const;
    void UpdateButtonState();
    void OnButtonClick();
    void ShowStarAnimation();

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

private:
    enum class ButtonState
    {
        ComingSoon,
        Default,
        AreaComplete,
        Travel
    };
    Ref<Text> _progressText;
    Ref<Slider> _slider;
    Ref<Object> _travelIndicator;
    Ref<Text> _travelText;
    Ref<Text> _comingSoonText;
    Ref<Text> _areaCompleteText;
    Ref<Text> _onwardText;
    Ref<Particles> _areaCompleteGlow;
    Ref<Animator> _animator;
    Ref<Common::BasePopupDialogController> _outOfStarsDialog;

    ButtonState FindState() const;
    void Show(ButtonState state);
    void StoreCountShown();
    void OnStarAnimationComplete();

    FIELDS(_progressText, _slider, _travelIndicator, _travelText, _comingSoonText, _areaCompleteText, _onwardText,
           _areaCompleteGlow, _animator, _outOfStarsDialog)
};
NAMES(TravelButton::AnimatorState, NONE, SHOW_STAR, DONE)
