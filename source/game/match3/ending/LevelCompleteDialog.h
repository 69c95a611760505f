/*
 * Holds the parts of the dialog for a won level, most of them optional, and the calls that drive
 * it. A caller sets the callback, opens the dialog with the game mode and may then call
 * ShowStreakMax.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ParameterName.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/menu/streak/WinStreakMultiplierUI.h"

namespace Match3
{
// A won level: its number, the celebration, and the streak.
class LevelCompleteDialog : public Common::BasePopupDialogController
{
public:
    static inline Ref<LevelCompleteDialog> Instance;

    void OpenDialog(const std::string& gameMode);
    // Replaces an earlier callback instead of adding to it.
    void SetCompleteCallback(const Action<>& callback) { _callback = callback; }
    void OnClick();
    // The streak has reached its largest bonus: its badge flies in from where it was earned.
    void ShowStreakMax(Object* flyingUIOrigin, float delaySeconds);

    void OnCreated() override;

private:
    Ref<Button> _xButton;
    Ref<Button> _continueButton;
    // Must be set when there is a progression handler, because ShowLevel writes to it without a
    // check.
    Ref<Text> _levelText;
    std::string _levelPrefix;
    Ref<Object> _scaleableParent;
    // Takes effect together with _scaleableParent, which is then shrunk to 0 on creation.
    bool _scaleOnAwake = false;
    SoundName _sfx = "level_complete_dialog";
    std::string _randomModeName;
    Asset<Template> _endGameBottomPanelPrefab;
    Ref<Rectangle> _dialogTransform;
    // An absolute height for _dialogTransform, not a shift from where it was.
    float _yOffsetWithAlternateWinStreakUI = 0;
    Ref<Object> _streakMax;
    // Flies only if _streakMaxMultiplier is set too, since that is its target.
    Asset<Template> _streakMaxMultiplierFlyingUI;
    Ref<Common::WinStreakMultiplierUI> _streakMaxMultiplier;
    Ref<Animator> _streakMaxAnimator;
    ParameterName _streakMaxContentsTrigger = "BounceContents";
    Ref<Object> _defaultCelebration;
    Action<> _callback;

    void ShowLevel(const std::string& gameMode);
    void ShowWinStreak();
    // Takes a Ref by value because the routine goes on after its caller has returned, and a plain
    // pointer couldn't show that the origin is gone.
    Routine FlyMultiplier(Ref<Object> origin, float delaySeconds);
    void OnMultiplierLanded();

    FIELDS_OF(BasePopupDialogController, _xButton, _continueButton, _levelText, _levelPrefix, _scaleableParent,
              _scaleOnAwake, _sfx, _randomModeName, _endGameBottomPanelPrefab, _dialogTransform,
              _yOffsetWithAlternateWinStreakUI, _streakMax, _streakMaxMultiplierFlyingUI, _streakMaxMultiplier,
              _streakMaxAnimator, _streakMaxContentsTrigger, _defaultCelebration)
};
}
