#pragma once

#include "engine/animation/Animator.h"
#include "engine/interface/Image.h"
#include "engine/interface/CanvasGroup.h"

namespace Common
{
class AnimatorStateHandler;
class WinStreakBar;
}

namespace Match3
{
// Rises below the last dialog of a level and shows what became of the streak.
class EndGameBottomPanel : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        SHOW,
        DONE
    };

    void ShowWinStreak(bool didWin, bool showDescriptionButton, CanvasGroup* priorDialogCanvasGroup);
    void ShowPanel();
    void DoWinStreak(); // lets the bar run

    void OnCreated() override;

private:
    Ref<Animator> _bottomPanelAnimator;
    Ref<Common::AnimatorStateHandler> _bottomPanelAnimatorStateHandler;
    Ref<Common::WinStreakBar> _winStreakProgressBarUI;
    Ref<Common::WinStreakBar> _winStreakAlternateProgressBarUI;
    Ref<Image> _panelBackground;
    bool _hidePanel = false;

    Common::WinStreakBar* ChooseBar() const; // shows the one in use, hides the other

    FIELDS(_bottomPanelAnimator, _bottomPanelAnimatorStateHandler, _winStreakProgressBarUI,
           _winStreakAlternateProgressBarUI, _panelBackground)
    WATCH(_hidePanel)
};
NAMES(EndGameBottomPanel::AnimationState, NONE, SHOW, DONE)
}
